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

    /// <summary>An account that can't be saved is played on, and the next save that works keeps all of it.</summary>
    public void Save(Account account)
    {
        string file = FileOf(account.Id);
        try
        {
            SafeFile.Write(file, JsonSerializer.SerializeToUtf8Bytes(account, format));
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            warn($"An account can't be saved as {file}: {failure.Message}");
        }
    }

    private string FileOf(uint id) => Path.Combine(folder, $"{id}.json");

    private Account? Load(string file)
    {
        // A copy under another name is older than the account's own file, and would be saved over it.
        if (!uint.TryParse(Path.GetFileNameWithoutExtension(file), out uint id) || file != FileOf(id))
            return null;
        try
        {
            Account account = JsonSerializer.Deserialize<Account>(File.ReadAllBytes(file), format)
                ?? throw new JsonException("It holds no account.");
            if (account.Id != id)
                throw new JsonException($"It holds the account {account.Id}.");
            if (account.Stars.ContainsValue(null!))
                throw new JsonException("The stars of a battle are missing.");
            return account;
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
