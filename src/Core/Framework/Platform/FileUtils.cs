using System.Security.Cryptography;

namespace Corvane.Common.Utils;

/// <summary>Paths and checksums of files. A checksum has 40 lower-case hexadecimal digits; that of a missing file is null.</summary>
public static class FileUtils
{
    /// <summary>Returns the path of a file in the folder of the player's files.</summary>
    public static string GetPersistentPath(string fileName) => Path.Combine(Device.DataFolder, fileName);

    public static string? SHA1Checksum(string path)
    {
        if (!File.Exists(path)) return null;
        using var file = File.OpenRead(path);
        return SHA1Checksum(file);
    }

    public static string SHA1Checksum(Stream inputStream) => Convert.ToHexStringLower(SHA1.HashData(inputStream));

    public static async Task<string?> SHA1ChecksumAsync(string path, CancellationToken cancellationToken)
    {
        if (!File.Exists(path)) return null;
        await using var file = File.OpenRead(path);
        return await SHA1ChecksumAsync(file, cancellationToken);
    }

    public static async Task<string> SHA1ChecksumAsync(Stream inputStream, CancellationToken cancellationToken) =>
        Convert.ToHexStringLower(await SHA1.HashDataAsync(inputStream, cancellationToken));
}
