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

    private readonly string name = Escaped(schema.Name);
    private readonly bool repeated = schema.label == Label.LabelRepeated;

    public string SchemaName => schema.Name;

    public int Tag => schema.Number;

    /// <summary>Schema names stay as they are, also where they are words of C#.</summary>
    public static string Escaped(string name) => Keywords.Contains(name) ? "@" + name : name;

    private bool MayBeAbsent => schema.type is FieldType.TypeMessage or FieldType.TypeBytes;

    private string Type => Format.Type;

    /// <summary>The C# type, how a value is laid out, and how the library's methods for it end.</summary>
    private (string Type, string Wire, string Method) Format => schema.type switch
    {
        FieldType.TypeUint32 => ("uint", "Varint", "UInt32"),
        FieldType.TypeInt32 => ("int", "Varint", "Int32"),
        FieldType.TypeUint64 => ("ulong", "Varint", "UInt64"),
        FieldType.TypeInt64 => ("long", "Varint", "Int64"),
        FieldType.TypeBool => ("bool", "Varint", "Boolean"),
        FieldType.TypeEnum => (TypeOfSchema, "Varint", "Int32"),
        FieldType.TypeFloat => ("float", "Fixed32", "Single"),
        FieldType.TypeString => ("string", "String", "String"),
        FieldType.TypeBytes => ("byte[]", "String", "Bytes"),
        FieldType.TypeMessage => (TypeOfSchema, "String", "Message"),
        _ => throw new NotSupportedException($"{schema.Name}: the protocol has no members of type {schema.type}"),
    };

    /// <summary>The schema writes full names with a leading dot.</summary>
    private string TypeOfSchema => string.Join('.', schema.TypeName.TrimStart('.').Split('.').Select(Escaped));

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

    public string Declaration()
    {
        if (repeated)
            return $"public List<{Type}> {name} => field ??= [];";
        if (MayBeAbsent)
            return $"public {Type}? {name} {{ get; set; }}";
        // Scripts set a text to nil.
        if (schema.type == FieldType.TypeString)
            return $"public string {name} {{ get; set => field = value ?? \"\"; }} = {Default};";
        string initial = Default is "0" or "false" ? "" : $" = {Default};";
        return $"public {Type} {name} {{ get; set; }}{initial}";
    }

    public string Writing()
    {
        if (repeated)
            return $"foreach ({Type} each in {name}) {Writing("each")}";
        if (schema.label != Label.LabelRequired)
            return $"if ({name} != {(MayBeAbsent ? "null" : Default)}) {Writing(name)}";
        return Writing(schema.type switch
        {
            FieldType.TypeMessage => $"{name} ?? new()",
            FieldType.TypeBytes => $"{name} ?? []",
            _ => name,
        });
    }

    private string Writing(string value)
    {
        string arguments = schema.type switch
        {
            FieldType.TypeEnum => $"(int)Codec.Defined({value})",
            FieldType.TypeMessage => $"default, {value}, ContractModel.Instance",
            _ => value,
        };
        return $"{{ to.WriteFieldHeader({Tag}, WireType.{Format.Wire}); to.Write{Format.Method}({arguments}); }}";
    }

    public string Reading()
    {
        string value = schema.type switch
        {
            FieldType.TypeEnum => $"Codec.Defined(({Type})from.ReadInt32())",
            FieldType.TypeBytes => "from.AppendBytes(default(byte[]))",
            FieldType.TypeMessage => $"ReadRecord(ref from, {(repeated ? "" : $"{name} ?? ")}new {Type}())",
            _ => $"from.Read{Format.Method}()",
        };
        string type = $"WireType.{Format.Wire}";
        if (repeated && Format.Wire != "String")
            return $"ReadNumbers(ref from, {name}, {type}, static (ref ProtoReader.State from) => {value});";
        return $"from.Assert({type}); {(repeated ? $"{name}.Add({value})" : $"{name} = {value}")};";
    }
}
