/*
 * Lets scripts handle messages by contract name: reflection finds the type, and its public
 * properties become the keys of a table. Encode fills a new message through Fill, Read and
 * FillList, which recurse into nested records, and then hands it to Codec; Decode merges the bytes
 * into a new message and walks it with ToTable and Put. A name or value that doesn't fit raises an
 * ArgumentException before anything is encoded. The property maps are kept in a shared dictionary
 * without a lock, so calls must not overlap on several threads.
 */
using System.Collections;
using System.Globalization;
using System.Reflection;
using Protocol;

/// <summary>Turns the scripts' tables into messages and back, by the names of the contracts and their members.</summary>
public static class LuaMessages
{
    private const string Namespace = "ProtoMsg.";

    /// <summary>How the names of requests end, and those of their responses. Some responses are misspelt.</summary>
    private static readonly (string Request, string Response)[] endings = [("Request", "Response"), ("Request", "Reponse"), ("_CS", "_SC")];

    private static readonly Dictionary<Type, Dictionary<string, PropertyInfo>> members = [];

    public static uint CategoryOf(string contract) => (uint)AddressOf(contract).Category;

    public static uint TypeOf(string contract) => AddressOf(contract).TypeId;

    /// <summary>The name of a request's response. Its type id mostly follows the request's, but not always.</summary>
    public static string ResponseOf(string request)
    {
        // Called for its exceptions alone: an unknown name or a record is reported as such, not as
        // a request without a response.
        AddressOf(request);
        foreach ((string end, string responseEnd) in endings)
        {
            // "MsgA_CS" becomes "MsgA_SC", which counts only if such a contract exists; otherwise
            // the next pair is tried.
            string response = request.EndsWith(end, StringComparison.Ordinal) ? request[..^end.Length] + responseEnd : "";
            if (TypeOfContract(response) is not null)
                return response;
        }
        throw new ArgumentException($"{request} has no response.");
    }

    /// <param name="contract">A message or a record; a nested one is written "Outer.Inner".</param>
    /// <param name="fields">What it lacks keeps its default.</param>
    public static byte[] Encode(string contract, ScriptTable? fields)
    {
        Contract message = Create(contract);
        if (fields is not null)
            Fill(message, fields);
        return Codec.Encode(message);
    }

    /// <summary>All members, also those at their default; only an absent record or absent bytes are nil.</summary>
    public static ScriptTable Decode(string contract, byte[]? bytes)
    {
        Contract message = Create(contract);
        Codec.Merge(bytes, message);
        return ToTable(message);
    }

    /// <summary>Tells the player why the server refused something.</summary>
    public static void ShowRefusal(uint code, Action? ok) => NetworkManager.instance.ErrorCodeHandler(code, ok, 0);

    private static Address AddressOf(string contract) =>
        Create(contract).Address ?? throw new ArgumentException($"{contract} is a record, not a message.");

    private static Contract Create(string contract) => TypeOfContract(contract) is { } type
        ? (Contract)Activator.CreateInstance(type)!
        : throw new ArgumentException($"There is no message {contract}.");

    /// <summary>
    /// Reflection separates nested types with a plus, so "Outer.Inner" is looked up as
    /// "ProtoMsg.Outer+Inner". The subclass check keeps scripts from creating types that are no
    /// contracts.
    /// </summary>
    private static Type? TypeOfContract(string name) =>
        typeof(Contract).Assembly.GetType(Namespace + name.Replace('.', '+')) is { } type && type.IsSubclassOf(typeof(Contract)) ? type : null;

    private static Dictionary<string, PropertyInfo> MembersOf(Contract message)
    {
        Type type = message.GetType();
        if (!members.TryGetValue(type, out Dictionary<string, PropertyInfo>? found))
        {
            // The address belongs to the contract, not to its content, so scripts neither see nor
            // set it.
            members[type] = found = type.GetProperties()
                .Where(static property => property.PropertyType != typeof(Address?))
                .ToDictionary(static property => property.Name);
        }
        return found;
    }

    private static Contract Fill(Contract message, ScriptTable fields)
    {
        foreach (string name in fields.Keys())
        {
            string path = $"{message.GetType().Name}.{name}";
            PropertyInfo member = MembersOf(message).GetValueOrDefault(name) ?? throw new ArgumentException($"There is no member {path}.");
            // A member without a setter is a list that the message already owns, so it is filled
            // in place.
            if (member.CanWrite)
                member.SetValue(message, Read(fields, name, member.PropertyType, path));
            else
                FillList((IList)member.GetValue(message)!, fields.At<ScriptTable>(name), path);
        }
        return message;
    }

    private static void FillList(IList list, ScriptTable? items, string path)
    {
        // Equal counts rule out gaps and named keys: {5, 6, x = 7} has three keys but length 2. An
        // empty table passes as an empty list.
        if (items is null || items.Keys().Count != items.Length)
            throw new ArgumentException($"{path} must be a list.");
        Type itemType = list.GetType().GenericTypeArguments[0];
        for (int i = 1; i <= items.Length; i++)
            list.Add(Read(items, i, itemType, $"{path}[{i}]"));
    }

    /// <summary>
    /// Scripts' numbers arrive as doubles, hence the last case. Whatever doesn't match its type
    /// ends up as null, and so in the exception with the path.
    /// </summary>
    private static object Read(ScriptTable table, object key, Type type, string path)
    {
        object? value =
            type.IsSubclassOf(typeof(Contract)) ? ReadRecord(table.At<ScriptTable>(key), type) :
            type == typeof(byte[]) ? table.At<byte[]>(key) :
            type == typeof(string) ? table.At<string>(key) :
            type == typeof(bool) ? table.At<object>(key) as bool? :
            table.At<object>(key) is double number ? ToNumber(number, type) : null;
        return value ?? throw new ArgumentException($"{path} must be of the type {type.Name}.");
    }

    private static Contract? ReadRecord(ScriptTable? fields, Type type) =>
        fields is null ? null : Fill((Contract)Activator.CreateInstance(type)!, fields);

    /// <returns>Null when the type can't hold the number: it is never cut to fit.</returns>
    private static object? ToNumber(double number, Type type)
    {
        if (type == typeof(float))
            return (float)number;
        // Types other than float take whole numbers only: 2.5 is refused, as are NaN and infinity.
        if (!double.IsInteger(number))
            return null;
        try
        {
            // Both conversions check the range, so -1 for a uint overflows and is refused. An enum
            // number without a name is let through.
            return type.IsEnum ? Enum.ToObject(type, checked((int)number)) : Convert.ChangeType(number, type, CultureInfo.InvariantCulture);
        }
        catch (OverflowException)
        {
            return null;
        }
    }

    private static ScriptTable ToTable(Contract message)
    {
        ScriptTable table = ScriptHost.Scripts.NewTable();
        foreach ((string name, PropertyInfo member) in MembersOf(message))
            Put(table, name, member.GetValue(message));
        return table;
    }

    private static ScriptTable ToTable(IList list)
    {
        ScriptTable table = ScriptHost.Scripts.NewTable();
        // Scripts count from 1, so item 0 goes to key 1.
        for (int i = 0; i < list.Count; i++)
            Put(table, i + 1, list[i]);
        return table;
    }

    /// <summary>
    /// Recurses through ToTable for records and lists. A byte array is an IList too, and without
    /// the exclusion would become a table of numbers. The nested handle is disposed on return,
    /// after Set has used it.
    /// </summary>
    private static void Put(ScriptTable table, object key, object? value)
    {
        using ScriptTable? nested = value switch
        {
            Contract record => ToTable(record),
            IList list and not byte[] => ToTable(list),
            _ => null,
        };
        table.Set(key, nested ?? value);
    }
}
