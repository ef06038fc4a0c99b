using System.Security.Cryptography;
using System.Text.Json;

namespace Engine;

/// <summary>Keeps secrets of the player encrypted, under a key that only the machine's user can read.</summary>
public static class Vault
{
    public static string? Get(string key) => Store.Values.GetValueOrDefault(key);

    public static void Set(string key, string value)
    {
        Store.Values[key] = value;
        Store.Save();
    }

    public static void Delete(string key)
    {
        if (Store.Values.Remove(key)) Store.Save();
    }

    static VaultFile Store => Host.Current.Get<VaultFile>();
}

sealed class VaultFile
{
    const int KeyLength = 32;
    const int NonceLength = 12;
    const int TagLength = 16;

    readonly string _path = Path.Combine(Host.Current.DataFolder, "vault");
    readonly byte[] _key;

    public VaultFile()
    {
        _key = ReadKey(_path + ".key");
        Values = Read();
    }

    public Dictionary<string, string> Values { get; }

    /// <summary>Nonce, tag, then the encrypted values.</summary>
    public void Save()
    {
        byte[] plain = JsonSerializer.SerializeToUtf8Bytes(Values);
        byte[] file = new byte[NonceLength + TagLength + plain.Length];
        var nonce = file.AsSpan(0, NonceLength);
        RandomNumberGenerator.Fill(nonce);
        using var cipher = new AesGcm(_key, TagLength);
        cipher.Encrypt(nonce, plain, file.AsSpan(NonceLength + TagLength), file.AsSpan(NonceLength, TagLength));
        WholeFile.TryWrite(_path, file);
    }

    Dictionary<string, string> Read()
    {
        if (!File.Exists(_path)) return [];
        try
        {
            byte[] file = File.ReadAllBytes(_path);
            byte[] plain = new byte[file.Length - NonceLength - TagLength];
            using var cipher = new AesGcm(_key, TagLength);
            cipher.Decrypt(file.AsSpan(0, NonceLength), file.AsSpan(NonceLength + TagLength), file.AsSpan(NonceLength, TagLength), plain);
            return JsonSerializer.Deserialize<Dictionary<string, string>>(plain) ?? [];
        }
        catch (Exception problem) when (problem is CryptographicException or OverflowException or ArgumentException or JsonException)
        {
            // Nothing in it can be saved, and the game can log in without it.
            Host.Problem($"{_path} is damaged and starts anew.", problem);
            return [];
        }
    }

    static byte[] ReadKey(string path)
    {
        if (File.Exists(path) && File.ReadAllBytes(path) is { Length: KeyLength } known) return known;
        byte[] key = RandomNumberGenerator.GetBytes(KeyLength);
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows()) options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        using var file = new FileStream(path, options);
        file.Write(key);
        return key;
    }
}
