using System.Text.Json;
using Google.Protobuf.Reflection;
using FieldType = Google.Protobuf.Reflection.FieldDescriptorProto.Type;
using Label = Google.Protobuf.Reflection.FieldDescriptorProto.Label;

namespace ProtoClasses;

/// <summary>The C# lines that declare, write and read one member of a contract.</summary>
public sealed class Member(FieldDescriptorProto schema)
{
    private static readonly HashSet<string> Keywords = [.. """
        abstract as base bool break byte case catch char checked class const continue decimal default delegate do double
        else enum event explicit extern false finally fixed float for foreach goto if implicit in int interface internal
        is lock long namespace new null object operator out override params private protected public readonly ref return
        sbyte sealed short sizeof stackalloc static string struct switch this throw true try typeof uint ulong unchecked
        unsafe ushort using virtual void volatile while
        """.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries)];

    private readonly string _name = Escaped(schema.Name);
    private readonly string _list = "_" + schema.Name;
    private readonly bool _repeated = schema.label == Label.LabelRepeated;
    private readonly bool _required = schema.label == Label.LabelRequired;

    public string SchemaName => schema.Name;

    public int Tag => schema.Number;

    /// <summary>Schema names stay as they are, also where they are words of C#.</summary>
    public static string Escaped(string name) => Keywords.Contains(name) ? "@" + name : name;

    private bool IsRecord => schema.type == FieldType.TypeMessage;

    private bool MayBeAbsent => schema.type is FieldType.TypeMessage or FieldType.TypeBytes;

    /// <summary>The schema's full name without its leading dot, or the C# type of a scalar.</summary>
    private string Type => schema.type switch
    {
        FieldType.TypeUint32 => "uint",
        FieldType.TypeInt32 => "int",
        FieldType.TypeUint64 => "ulong",
        FieldType.TypeInt64 => "long",
        FieldType.TypeFloat => "float",
        FieldType.TypeBool => "bool",
        FieldType.TypeString => "string",
        FieldType.TypeBytes => "byte[]",
        _ => string.Join('.', schema.TypeName.TrimStart('.').Split('.').Select(Escaped)),
    };

    /// <summary>The method that writes or reads a value of this type.</summary>
    private string Method => schema.type switch
    {
        FieldType.TypeUint32 => "UInt32",
        FieldType.TypeInt32 => "Int32",
        FieldType.TypeUint64 => "UInt64",
        FieldType.TypeInt64 => "Int64",
        FieldType.TypeFloat => "Float",
        FieldType.TypeBool => "Bool",
        FieldType.TypeString => "Text",
        FieldType.TypeBytes => "Bytes",
        FieldType.TypeMessage => "Record",
        FieldType.TypeEnum => "Enumeration",
        _ => throw new NotSupportedException($"{schema.Name}: the protocol has no members of type {schema.type}"),
    };

    private string Default => (schema.type, schema.DefaultValue ?? "") switch
    {
        (FieldType.TypeString, var text) => JsonSerializer.Serialize(text),
        (FieldType.TypeBool, "") => "false",
        (FieldType.TypeEnum, "") => throw new NotSupportedException($"{schema.Name}: a member of enumeration type declares its default"),
        (FieldType.TypeEnum, var name) => $"{Type}.{Escaped(name)}",
        (FieldType.TypeFloat, not "") => schema.DefaultValue + "f",
        (_, "") => "0",
        (_, var value) => value,
    };

    public IEnumerable<string> Declaration()
    {
        if (_repeated)
            return [$"public List<{Type}> {_name} => {_list} ??= [];", $"private List<{Type}>? {_list};"];
        if (MayBeAbsent)
            return [$"public {Type}? {_name} {{ get; set; }}"];
        // Scripts set a text to nil.
        if (schema.type == FieldType.TypeString)
            return [$"public string {_name} {{ get; set => field = value ?? \"\"; }} = {Default};"];
        string initial = Default is "0" or "false" ? "" : $" = {Default};";
        return [$"public {Type} {_name} {{ get; set; }}{initial}"];
    }

    public string Writing()
    {
        if (_repeated)
            return $"if ({_list} != null) foreach ({Type} each in {_list}) to.{Method}({Tag}, each);";
        string absent = IsRecord ? " ?? new()" : MayBeAbsent ? " ?? []" : "";
        if (_required)
            return $"to.{Method}({Tag}, {_name}{absent});";
        return $"if ({_name} != {(MayBeAbsent ? "null" : Default)}) to.{Method}({Tag}, {_name});";
    }

    public string Reading()
    {
        if (IsRecord)
            return _repeated ? $"{_name}.Add(from.Record(new {Type}()));" : $"{_name} = from.Record({_name} ?? new());";
        string value = schema.type == FieldType.TypeEnum ? $"from.Enumeration<{Type}>()" : $"from.{Method}()";
        if (!_repeated)
            return $"{_name} = {value};";
        return schema.type switch
        {
            FieldType.TypeString or FieldType.TypeBytes => $"{_name}.Add({value});",
            FieldType.TypeFloat => $"if (from.Element(WireType.Fixed32)) {_name}.Add({value});",
            _ => $"if (from.Element(WireType.Varint)) {_name}.Add({value});",
        };
    }
}
