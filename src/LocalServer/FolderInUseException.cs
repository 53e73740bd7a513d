/*
 * Reports a locked data folder as an IOException, keeping the cause.
 */
namespace LocalServer;

public sealed class FolderInUseException(string folder, Exception cause)
    : IOException($"Another ./play or ./serve already keeps its accounts in {folder}. Close it, or name another folder with --data.", cause);
