/*
 * Uses reflection to treat all contracts alike. Filled builds a sample by walking the properties
 * of a type and asking Value for each, which calls Filled again for records until the levels run
 * out. Print walks the same properties and writes text with two spaces of indent per level,
 * leaving out what equals a new contract's value.
 */
using System.Collections;
using System.Reflection;
using System.Text;
using Protocol;

namespace ProtocolTests;

/// <summary>All contracts, samples of them, and how the stock compiler prints such a sample.</summary>
public static class Schema
{
    public static readonly Type[] Contracts =
        [.. typeof(Contract).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(Contract)))];

    /// <summary>
    /// The name must be the full one with its namespace, and a plus sign before a nested type. An
    /// unknown name gives null.
    /// </summary>
    public static Type? Find(string name) => typeof(Contract).Assembly.GetType(name);

    public static Contract Create(Type contract) => (Contract)Activator.CreateInstance(contract)!;

    /// <summary>A message with a value of its own, never the default, in every member, records in records included.</summary>
    public static Contract Filled(Type contract)
    {
        // One counter runs through the whole tree, nested records included, so that numbers and
        // texts in different places differ and a mix-up of members shows.
        int count = 0;
        return Filled(contract, 3, ref count);
    }

    public static void Print(Contract contract, string indent, StringBuilder to)
    {
        // Serves as the source of defaults, which are not 0 for every member.
        Contract empty = Create(contract.GetType());
        foreach (PropertyInfo member in Members(contract.GetType()))
        {
            object? value = member.GetValue(contract);
            if (Equals(value, member.GetValue(empty)))
                continue;
            // An array of bytes is an IList too, but must be printed as one text, not number by
            // number. A single value is wrapped in an array so that one loop serves both.
            foreach (object? one in value is IList list and not byte[]? list : new[] { value })
            {
                if (one is Contract record)
                {
                    to.Append($"{indent}{member.Name} {{\n");
                    Print(record, indent + "  ", to);
                    to.Append($"{indent}}}\n");
                }
                else if (one != null)
                {
                    to.Append($"{indent}{member.Name}: {Text(one)}\n");
                }
            }
        }
    }

    /// <summary>
    /// Address is a property of the base class and no member of the message, so it is neither
    /// filled nor printed.
    /// </summary>
    private static IEnumerable<PropertyInfo> Members(Type contract) =>
        contract.GetProperties().Where(member => member.Name != nameof(Contract.Address));

    /// <summary>
    /// Counts levels down because records can contain themselves. From 3, records are filled three
    /// deep below the top; deeper ones stay null, and lists of them stay empty.
    /// </summary>
    private static Contract Filled(Type contract, int levels, ref int count)
    {
        Contract filled = Create(contract);
        foreach (PropertyInfo member in Members(contract))
        {
            object? initial = member.GetValue(filled);
            if (initial is IList list)
            {
                Type element = member.PropertyType.GetGenericArguments()[0];
                // Adds two elements, so that repetition is tested. A null from Value, for records
                // below the last level, ends the loop at once.
                for (int i = 0; i < 2 && Value(element, null, levels, ref count) is { } value; i++)
                    list.Add(value);
            }
            else
            {
                member.SetValue(filled, Value(member.PropertyType, initial, levels, ref count));
            }
        }
        return filled;
    }

    private static object? Value(Type type, object? initial, int levels, ref int count)
    {
        // Raised before use, so the first value of a sample has number 1: 4294967294 as a uint, -1
        // as an int or 1.5 as a float.
        count++;
        if (type.IsSubclassOf(typeof(Contract)))
            return levels > 0 ? Filled(type, levels - 1, ref count) : null;
        // Must come before the switch, as the type code of an enumeration is that of its
        // underlying number. Takes the first value that differs from the default, or the default
        // if there is no other.
        if (type.IsEnum)
            return Enum.GetValues(type).Cast<object>().FirstOrDefault(value => !Equals(value, initial), initial);
        return Type.GetTypeCode(type) switch
        {
            TypeCode.UInt32 => uint.MaxValue - (uint)count,
            TypeCode.Int32 => -count,
            TypeCode.UInt64 => ulong.MaxValue - (ulong)count,
            TypeCode.Int64 => long.MinValue + count,
            TypeCode.Single => count + 0.5f,
            TypeCode.Boolean => true,
            TypeCode.String => $"北 {count}",
            _ => new byte[] { 0, 255, (byte)count },
        };
    }

    /// <summary>
    /// C# would print True with a capital, and floats by the system's language. Enumerations reach
    /// the last case and appear by name.
    /// </summary>
    private static string Text(object value) => value switch
    {
        bool flag => flag ? "true" : "false",
        string text => Quoted(Encoding.UTF8.GetBytes(text)),
        byte[] bytes => Quoted(bytes),
        _ => FormattableString.Invariant($"{value}"),
    };

    private static string Quoted(byte[] bytes) => $"\"{string.Concat(bytes.Select(Escaped))}\"";

    /// <summary>
    /// Works on UTF-8 bytes, not characters: 北 becomes \345\214\227. Octal numbers are padded to
    /// three digits, or a digit that follows could be read as part of them.
    /// </summary>
    private static string Escaped(byte value) => (char)value switch
    {
        '\n' => "\\n",
        '\r' => "\\r",
        '\t' => "\\t",
        '"' or '\'' or '\\' => $"\\{(char)value}",
        >= ' ' and <= '~' => $"{(char)value}",
        _ => "\\" + Convert.ToString(value, 8).PadLeft(3, '0'),
    };
}
