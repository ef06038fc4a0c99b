using System.Security.Cryptography;
using System.Text;

namespace Corvane.Common.Utils;

/// <summary>GUIDs that are the same for the same name on every device (RFC 4122, section 4.3).</summary>
public static class GuidExtensions
{
    const int Size = 16;

    public static Guid NewVersion3Guid(this Guid namespaceGuid, string name)
    {
        using var algorithm = MD5.Create();
        return NewNamespaceBasedGuid(namespaceGuid, name, 3, algorithm);
    }

    public static Guid NewVersion5Guid(this Guid namespaceGuid, string name)
    {
        using var algorithm = SHA1.Create();
        return NewNamespaceBasedGuid(namespaceGuid, name, 5, algorithm);
    }

    public static Guid NewNamespaceBasedGuid(Guid namespaceGuid, string name, int version, HashAlgorithm algorithm)
    {
        byte[] source = [.. namespaceGuid.ToByteArray(bigEndian: true), .. Encoding.UTF8.GetBytes(name)];
        var hash = algorithm.ComputeHash(source).AsSpan(0, Size);
        hash[6] = (byte)((hash[6] & 0x0F) | (version << 4));
        hash[8] = (byte)((hash[8] & 0x3F) | 0x80);
        return new Guid(hash, bigEndian: true);
    }
}
