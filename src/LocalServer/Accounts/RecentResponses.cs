namespace LocalServer;

/// <summary>
/// A client resends what it has no response to, and the server may have carried that out already: it then repeats the response.
/// </summary>
internal sealed class RecentResponses
{
    /// <summary>Far more than a client has in one batch.</summary>
    private const int Capacity = 256;

    private readonly Queue<MessagePackage> responses = new();

    public MessagePackage? Find(uint sequence) => responses.FirstOrDefault(response => response.msg!.seqid == sequence);

    public void Add(MessagePackage response)
    {
        if (responses.Count == Capacity)
            responses.Dequeue();
        responses.Enqueue(response);
    }

    public void Clear() => responses.Clear();
}
