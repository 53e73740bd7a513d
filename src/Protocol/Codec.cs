using ProtoBuf;

namespace Protocol;

/// <summary>Contracts to bytes and back, in the proto2 wire format.</summary>
public static class Codec
{
    /// <exception cref="InvalidDataException">
    /// A member holds a value that its enumeration does not define, or a record holds itself.
    /// </exception>
    public static byte[] Encode(Contract contract)
    {
        var bytes = new MemoryStream();
        using var writer = ProtoWriter.State.Create(bytes, ContractModel.Instance);
        try
        {
            writer.SerializeRoot(contract, ContractModel.Instance);
        }
        catch (Exception reason) when (IsOfLibrary(reason))
        {
            throw new InvalidDataException($"This {contract.GetType().Name} can't be written.", reason);
        }
        return bytes.ToArray();
    }

    /// <exception cref="InvalidDataException">The bytes are no message of this contract.</exception>
    public static T Decode<T>(ReadOnlyMemory<byte> bytes) where T : Contract, new()
    {
        var contract = new T();
        Merge(bytes, contract);
        return contract;
    }

    /// <summary>
    /// Reads into a contract that exists: lists grow, records merge, and what the bytes don't carry stays as it is.
    /// </summary>
    /// <exception cref="InvalidDataException">The bytes are no message of this contract.</exception>
    public static void Merge(ReadOnlyMemory<byte> bytes, Contract into)
    {
        using var reader = ProtoReader.State.Create(bytes, ContractModel.Instance, userState: bytes);
        try
        {
            reader.DeserializeRoot(into, ContractModel.Instance);
        }
        catch (Exception reason) when (IsOfLibrary(reason))
        {
            throw new InvalidDataException($"The bytes are no {into.GetType().Name}.", reason);
        }
    }

    /// <summary>A copy that shares nothing with its original.</summary>
    public static T Copy<T>(T contract) where T : Contract, new() => Decode<T>(Encode(contract));

    /// <summary>The value itself, if its enumeration has it.</summary>
    internal static T Defined<T>(T value) where T : struct, Enum =>
        Enum.IsDefined(value) ? value : throw new InvalidDataException($"{typeof(T).Name} has no value {value:D}.");

    /// <summary>The library has no one kind of exception for data that it refuses.</summary>
    private static bool IsOfLibrary(Exception reason) =>
        reason is ProtoException or EndOfStreamException or OverflowException or InvalidOperationException;
}
