using System.Buffers.Binary;
using System.Diagnostics.CodeAnalysis;
using System.Security.Cryptography;
using System.Text;

/// <summary>The folders of the player's data, files saved and loaded through a callback, and their optional scrambled container.</summary>
public static class AssetsUtility
{
    public const string ASSETVERSIONS = "versions.txt";
    public const string ASSETBUNDLE = "assetbundles";
    public const string SERVERVERSIONS = "serverversions.txt";
    public const string ASSETPATHTABLE = "assetpathtable.txt";

    /// <summary>"DATA", little-endian.</summary>
    private const int ENCRYPT_HEAD_MAGIC = 0x41544144;
    private const int ENCRYPT_HEAD_VERSION = 1;
    private const int ENCRYPT_RIJNDAEL_SALT_LENGTH = 8;
    private const int HeadSize = 16;
    private const int KeyDerivationRounds = 1000;
    private const string BundleFolder = "assetbundles_android";

    /// <summary>Writes a file's content to the stream, or reads it from there.</summary>
    /// <returns>Whether it succeeded.</returns>
    public delegate bool CallbackSaveLoad(Stream stream, string filename);

    public enum EPlatform
    {
        ePC,
        eIOS,
        eAndroid,
        eTotal,
    }

    public enum SuffixType
    {
        eBytes,
        ePrefab,
        eMaterial,
        eMp3,
        eImage,
        eAll,
    }

    public static string LOCALSTREAMEDPATH => $"jar:file://{Game.Folders.Data}!/assets//";

    public static string SERVERPATH => BuildSettings.ContentAddress;

    public static string KeySave => BuildSettings.SavePassphrase;

    public static string GetSaveBasePath() => Game.Folders.Data + "/";

    public static string GetCachePath() => $"{GetSaveBasePath()}Caches/{ASSETBUNDLE}/";

    public static string GetDocumentPath() => GetSaveBasePath() + "Documents/";

    public static string GetTemporaryPath() => GetSaveBasePath() + "Tmp/";

    /// <summary>An existing file is replaced as a whole, or not at all.</summary>
    public static bool EasySave(string path, string filename, bool encrypt, CallbackSaveLoad callback)
    {
        try
        {
            var stream = new MemoryStream();
            if (!callback(stream, filename))
                return false;
            SafeFile.Write(path + filename, encrypt ? EncryptData(stream.ToArray()) : stream.ToArray());
            return true;
        }
        catch (Exception failure)
        {
            Log.Info($"{filename} couldn't be saved: {failure.Message}");
            return false;
        }
    }

    public static bool EasySave(string filename, bool encrypt, CallbackSaveLoad callback) =>
        EasySave(FolderOf(filename), LeafOf(filename), encrypt, callback);

    public static bool EasySave(string filename, CallbackSaveLoad callback) => EasySave(GetDocumentPath(), filename, false, callback);

    /// <summary>A damaged file is deleted, so that the next save replaces it. One that merely can't be read just now stays.</summary>
    public static bool EasyLoad(string path, string filename, bool decode, CallbackSaveLoad callback)
    {
        if (ReadFile(path + filename, File.ReadAllBytes) is not { } bytes)
            return false;
        try
        {
            return callback(new MemoryStream(decode ? DecodeData(bytes) : bytes), filename);
        }
        catch (Exception failure)
        {
            Log.Info($"{filename} is damaged and is deleted: {failure.Message}");
            EasyDeleteFile(path, filename);
            return false;
        }
    }

    public static bool EasyLoad(string filename, bool decode, CallbackSaveLoad callback) =>
        EasyLoad(FolderOf(filename), LeafOf(filename), decode, callback);

    public static bool EasyLoad(string filename, CallbackSaveLoad callback) => EasyLoad(GetDocumentPath(), filename, false, callback);

    public static bool EasyDeleteFile(string path, string filename)
    {
        try
        {
            File.Delete(path + filename);
            return true;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException or ArgumentException)
        {
            return false;
        }
    }

    public static bool EasyDeleteFile(string filename) => EasyDeleteFile(GetDocumentPath(), filename);

    public static string GetStreamedString(Stream stream)
    {
        var bytes = new MemoryStream();
        stream.CopyTo(bytes);
        return Encoding.UTF8.GetString(bytes.ToArray());
    }

    /// <returns>Null when the file is missing or can't be read.</returns>
    public static string? LoadTextFile(string path) => ReadFile(path, File.ReadAllText);

    [return: NotNullIfNotNull(nameof(text))]
    public static string? EraseUtfBom(string? text) => text is ['\uFEFF', .. var rest] ? rest : text;

    public static string GetMd5Hash(byte[] _data) => Utils.GetMd5Hash(_data);

    public static string GetMd5Hash(string input) => Utils.GetMd5Hash(input);

    public static byte[] CalcSha256(byte[] bin) => SHA256.HashData(bin);

    public static int CalcSum(byte[] bin) => bin.Aggregate(0, static (sum, value) => unchecked(sum + value));

    /// <summary>
    /// Wraps a payload: magic, version, block length and seed, then the scrambled block of byte sum and payload. It shows damage and
    /// keeps the curious out; it is no encryption.
    /// </summary>
    public static byte[] EncryptData(byte[] bin)
    {
        byte[] block = EncryptDataSimple([.. Int32Bytes(CalcSum(bin)), .. bin], out int seed);
        int[] head = [ENCRYPT_HEAD_MAGIC, ENCRYPT_HEAD_VERSION, block.Length, seed];
        return [.. head.SelectMany(Int32Bytes), .. block];
    }

    /// <exception cref="InvalidDataException">The container is damaged.</exception>
    public static byte[] DecodeData(byte[] bin)
    {
        if (bin.Length >= HeadSize + sizeof(int) && Int32At(bin, 0) == ENCRYPT_HEAD_MAGIC && Int32At(bin, 4) == ENCRYPT_HEAD_VERSION
            && Int32At(bin, 8) == bin.Length - HeadSize)
        {
            byte[] block = DecodeDataSimple(bin[HeadSize..], Int32At(bin, 12));
            byte[] payload = block[sizeof(int)..];
            if (Int32At(block, 0) == CalcSum(payload))
                return payload;
        }
        throw new InvalidDataException("DecodeData fail");
    }

    public static byte[] EncryptDataSimple(byte[] bin, out int rnd)
    {
        rnd = RandomNumberGenerator.GetInt32(int.MinValue, int.MaxValue);
        return DecodeDataSimple(bin, rnd);
    }

    /// <summary>Its own inverse.</summary>
    public static byte[] DecodeDataSimple(byte[] bin, int rnd)
    {
        var result = new byte[bin.Length];
        for (int i = 0; i < bin.Length; i++)
        {
            rnd = NextEncryptRandom(rnd);
            result[i] = (byte)(bin[i] ^ rnd);
        }
        return result;
    }

    /// <summary>Saved files depend on these two numbers. With them the low byte runs through all 256 values.</summary>
    public static int NextEncryptRandom(int rnd) => unchecked(rnd * 141 + 59);

    public static byte[] EncryptDataRijndael(byte[] bin, out byte[] salt)
    {
        salt = new byte[ENCRYPT_RIJNDAEL_SALT_LENGTH];
        for (int i = 0; i < salt.Length; i++)
            salt[i] = (byte)RandomNumberGenerator.GetInt32(byte.MaxValue);
        using Aes cipher = CreateCipher(salt);
        return cipher.EncryptCbc(bin, cipher.IV);
    }

    public static byte[] DecodeDataRijndael(byte[] bin, byte[] salt)
    {
        using Aes cipher = CreateCipher(salt);
        return cipher.DecryptCbc(bin, cipher.IV);
    }

    /// <param name="keySize">In bits, like <paramref name="blockSize"/>.</param>
    public static void GenerateKeyFromPassphrase(string phrase, byte[] salt, int keySize, out byte[] key, int blockSize, out byte[] iv)
    {
        if (salt.Length < ENCRYPT_RIJNDAEL_SALT_LENGTH)
            throw new ArgumentException($"wrong salt length={salt.Length}");
        byte[] derived = Rfc2898DeriveBytes.Pbkdf2(phrase, salt, KeyDerivationRounds, HashAlgorithmName.SHA1, (keySize + blockSize) / 8);
        (key, iv) = (derived[..(keySize / 8)], derived[(keySize / 8)..]);
    }

    public static string GetEncryptPassphrase() => KeySave;

    public static void ApplicationForceQuitWithError(string message, object? error)
    {
        Console.Out.Flush();
        Console.Error.Flush();
        Game.Quit();
    }

    /// <summary>Where tools put the bundles of this build: two levels above the content folder.</summary>
    public static string GetOutputPath(string platform)
    {
        string root = FolderOf(FolderOf(ContentPath()).TrimEnd('/'));
        string ofPlatform = platform.Length > 0 ? $"AssetBundles_{platform}/" : "";
        return $"{root}{ofPlatform}{BundleFolder}/{GameVersion.EXE}/{GameVersion.BUILD}";
    }

    public static string GetBundleRecordPath(string platform) => FolderOf(ContentPath()) + platform + BundleFolder;

    public static string GetSuffix(SuffixType _type) => _type switch
    {
        SuffixType.eBytes => ".bytes|.txt|.xml",
        SuffixType.eMaterial => ".mat",
        SuffixType.eMp3 => ".mp3",
        SuffixType.eImage => ".png|.jpg|.tga|.exr",
        SuffixType.eAll => ".bytes|.txt|.xml|.png|.jpg|.tga|.exr|.mat|.mp3|.prefab",
        _ => ".prefab",
    };

    /// <summary>Pairs of a description and an extension, as file dialogs take them.</summary>
    public static string[] GetSuffixArray(SuffixType _type) => _type switch
    {
        SuffixType.eBytes => ["bytes", "bytes"],
        SuffixType.ePrefab => ["prefab", "prefab"],
        SuffixType.eMaterial => ["mat", "mat"],
        SuffixType.eMp3 => ["mp3", "mp3"],
        SuffixType.eImage => ["png", "png", "jpg", "jpg", "tga", "tga", "exr", "exr"],
        _ => [],
    };

    public static Type GetSystemType(SuffixType _type) => _type switch
    {
        SuffixType.eBytes => typeof(TextAsset),
        SuffixType.eMaterial => typeof(Material),
        SuffixType.eMp3 => typeof(Sound),
        SuffixType.eImage => typeof(Texture),
        _ => typeof(SceneObject),
    };

    private static Aes CreateCipher(byte[] salt)
    {
        if (GetEncryptPassphrase() is not { Length: > 0 } phrase)
            throw new InvalidOperationException("There is no passphrase for saved files: set TARSK_SAVE_PASSPHRASE.");
        GenerateKeyFromPassphrase(phrase, salt, keySize: 256, out byte[] key, blockSize: 128, out byte[] iv);
        var cipher = Aes.Create();
        (cipher.Key, cipher.IV) = (key, iv);
        return cipher;
    }

    private static T? ReadFile<T>(string path, Func<string, T> read) where T : class
    {
        try
        {
            return File.Exists(path) ? read(path) : null;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    private static string ContentPath() => Game.Folders.Content.Replace('\\', '/');

    private static string FolderOf(string path) => path[..(path.LastIndexOf('/') + 1)];

    private static string LeafOf(string path) => path[(path.LastIndexOf('/') + 1)..];

    private static int Int32At(byte[] bytes, int offset) => BinaryPrimitives.ReadInt32LittleEndian(bytes.AsSpan(offset));

    private static byte[] Int32Bytes(int value)
    {
        var bytes = new byte[sizeof(int)];
        BinaryPrimitives.WriteInt32LittleEndian(bytes, value);
        return bytes;
    }
}
