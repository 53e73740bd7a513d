namespace LocalServer;

/// <summary>Puts messages into the envelope in which they travel.</summary>
public static class Envelopes
{
    /// <param name="sequence">The number of the request; 0 for a push.</param>
    public static MessagePackage Wrap(Contract message, uint sequence) => Wrap(AddressOf(message), Codec.Encode(message), sequence);

    /// <param name="response">Null is the empty message of the type that follows the request's.</param>
    public static MessagePackage Respond(MsgPackageData request, Contract? response) => response is null
        ? Wrap(new Address((MsgCategory)request.category_id, request.type_id + 1), [], request.seqid)
        : Wrap(response, request.seqid);

    public static Address AddressOf(Contract message) =>
        message.Address ?? throw new ArgumentException($"{message.GetType().Name} is a record, not a message.", nameof(message));

    public static Address AddressOf(MsgPackageData message) => new((MsgCategory)message.category_id, message.type_id);

    private static MessagePackage Wrap(Address address, byte[] message, uint sequence) => new()
    {
        msg = new MsgPackageData { category_id = (uint)address.Category, type_id = address.TypeId, message = message, seqid = sequence },
    };
}
