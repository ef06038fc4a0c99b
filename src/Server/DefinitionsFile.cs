using System.Security.Cryptography;

namespace Hollowmere.Server;

/// <summary>The definitions that the game downloads when its own have another checksum.</summary>
public sealed class DefinitionsFile(string path)
{
    public string Path { get; } = path;

    public string Checksum { get; } = Convert.ToHexStringLower(SHA1.HashData(File.ReadAllBytes(path)));
}
