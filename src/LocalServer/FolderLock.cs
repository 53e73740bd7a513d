namespace LocalServer;

/// <summary>
/// Keeps other servers out of a data folder. A server holds its accounts in memory and writes each as a whole, so a second one
/// would overwrite what the first has saved. The system releases the lock when its process ends, however it ends.
/// </summary>
public sealed class FolderLock : IDisposable
{
    private const int BusyOnLinux = 11, BusyOnMac = 35, BusyOnWindows = unchecked((int)0x80070020);

    private readonly FileStream file;

    /// <exception cref="FolderInUseException">Another server, in any process, has the folder.</exception>
    public FolderLock(ServerOptions options)
    {
        Directory.CreateDirectory(options.ServerFolder);
        try
        {
            // The file is never deleted: two servers could then each lock a file of that name.
            file = new FileStream(Path.Combine(options.ServerFolder, "lock"), FileMode.OpenOrCreate, FileAccess.Write, FileShare.None);
        }
        catch (IOException failure) when (failure.HResult is BusyOnLinux or BusyOnMac or BusyOnWindows)
        {
            throw new FolderInUseException(options.DataFolder, failure);
        }
    }

    public void Dispose() => file.Dispose();
}
