namespace Protocol;

/// <summary>Contracts to bytes and back, in the proto2 wire format.</summary>
public static class Codec
{
    /// <summary>Records inside records: deeper than any message goes, shallower than the stack.</summary>
    internal const int MaxDepth = 100;

    /// <exception cref="InvalidDataException">A member holds a value that its enumeration does not define.</exception>
    public static byte[] Encode(Contract contract)
    {
        var writer = new WireWriter();
        try
        {
            writer.Members(contract);
            return writer.ToArray();
        }
        finally
        {
            writer.Release();
        }
    }

    /// <exception cref="InvalidDataException">The bytes are no message of this contract.</exception>
    public static T Decode<T>(ReadOnlySpan<byte> bytes) where T : Contract, new()
    {
        var contract = new T();
        Merge(bytes, contract);
        return contract;
    }

    /// <summary>
    /// Reads into a contract that exists: lists grow, records merge, and what the bytes don't carry stays as it is.
    /// </summary>
    /// <exception cref="InvalidDataException">The bytes are no message of this contract.</exception>
    public static void Merge(ReadOnlySpan<byte> bytes, Contract into)
    {
        var reader = new WireReader(bytes);
        into.ReadMembers(ref reader);
    }

    /// <summary>A copy that shares nothing with its original.</summary>
    public static T Copy<T>(T contract) where T : Contract, new() => Decode<T>(Encode(contract));

    /// <summary>The value itself, if its enumeration has it.</summary>
    internal static T Defined<T>(T value) where T : struct, Enum =>
        Enum.IsDefined(value) ? value : throw new InvalidDataException($"{typeof(T).Name} has no value {value:D}.");
}
