using System.Text.Json;
using Engine;

namespace LocalServer;

/// <summary>A folder with one file an account.</summary>
internal sealed class AccountStore(string folder, Action<string> warn)
{
    private static readonly JsonSerializerOptions format = new() { WriteIndented = true, RespectNullableAnnotations = true };

    public List<Account> LoadAll()
    {
        Directory.CreateDirectory(folder);
        return [.. Directory.GetFiles(folder, "*.json").Select(Load).OfType<Account>()];
    }

    public void Save(Account account) => SafeFile.Write(FileOf(account), JsonSerializer.SerializeToUtf8Bytes(account, format));

    private string FileOf(Account account) => Path.Combine(folder, $"{account.Id}.json");

    private Account? Load(string file)
    {
        try
        {
            Account account = JsonSerializer.Deserialize<Account>(File.ReadAllBytes(file), format)
                ?? throw new JsonException("It holds no account.");
            // A copy under another name is older than the account's own file, and would be saved over it.
            return file == FileOf(account) ? account : null;
        }
        catch (JsonException failure)
        {
            // A new account may get its id, and must not overwrite what somebody could still repair.
            string aside = $"{file}.{DateTime.UtcNow.Ticks}.damaged";
            File.Move(file, aside);
            warn($"An account's file is damaged and was set aside as {aside}: {failure.Message}");
            return null;
        }
    }
}
