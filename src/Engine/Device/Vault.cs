using System.Security.Cryptography;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Engine;

/// <summary>Keeps secrets of the player encrypted, under a key that only the machine's user can read.</summary>
public static class Vault
{
    public static string? Get(string key) => Store.Values.GetValueOrDefault(key);

    public static void Set(string key, string value)
    {
        // Each login sets its token, and an unchanged one needs no slow write to the disk.
        if (Get(key) == value && Store.IsSaved) return;
        Store.Values[key] = value;
        Store.Save();
    }

    public static void Delete(string key)
    {
        if (Store.Values.Remove(key)) Store.Save();
    }

    static VaultFile Store => Host.Current.Get<VaultFile>();
}

/// <summary>JSON code that is generated at compile time, because it starts faster: the login waits for the vault.</summary>
[JsonSerializable(typeof(Dictionary<string, string>))]
sealed partial class VaultJson : JsonSerializerContext;

sealed class VaultFile
{
    const int KeyLength = 32;
    const int NonceLength = 12;
    const int TagLength = 16;

    readonly FileWithSpare _file = new("vault");
    readonly byte[] _key;

    public VaultFile()
    {
        _key = ReadKey(Path.Combine(Host.Current.DataFolder, "vault.key"));
        Values = _file.Read(Parse) ?? [];
    }

    public Dictionary<string, string> Values { get; }

    /// <summary>Whether the current values are saved.</summary>
    public bool IsSaved { get; private set; } = true;

    /// <summary>Saves nonce, tag, then the encrypted values.</summary>
    public void Save()
    {
        byte[] plain = JsonSerializer.SerializeToUtf8Bytes(Values, VaultJson.Default.DictionaryStringString);
        byte[] file = new byte[NonceLength + TagLength + plain.Length];
        var nonce = file.AsSpan(0, NonceLength);
        RandomNumberGenerator.Fill(nonce);
        using var cipher = new AesGcm(_key, TagLength);
        cipher.Encrypt(nonce, plain, file.AsSpan(NonceLength + TagLength), file.AsSpan(NonceLength, TagLength));
        IsSaved = _file.TryWrite(file);
    }

    Dictionary<string, string>? Parse(byte[] file)
    {
        if (file.Length < NonceLength + TagLength) return null;
        try
        {
            byte[] plain = new byte[file.Length - NonceLength - TagLength];
            using var cipher = new AesGcm(_key, TagLength);
            cipher.Decrypt(file.AsSpan(0, NonceLength), file.AsSpan(NonceLength + TagLength), file.AsSpan(NonceLength, TagLength), plain);
            return JsonSerializer.Deserialize(plain, VaultJson.Default.DictionaryStringString);
        }
        catch (Exception problem) when (problem is CryptographicException or JsonException)
        {
            return null;
        }
    }

    /// <summary>Reads the key or creates one. If a new key can't be saved, it is only used for this run.</summary>
    static byte[] ReadKey(string path)
    {
        byte[] key = RandomNumberGenerator.GetBytes(KeyLength);
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows()) options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        try
        {
            if (File.Exists(path) && File.ReadAllBytes(path) is { Length: KeyLength } known) return known;
            using var file = new FileStream(path, options);
            file.Write(key);
            file.Flush(flushToDisk: true);
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            Host.Problem($"{path} could not be saved: {problem.Message}", null);
        }
        return key;
    }
}
