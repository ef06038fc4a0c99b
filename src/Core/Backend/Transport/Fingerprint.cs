using System.Security.Cryptography;
using System.Text;

namespace Hollowmere.Backend;

/// <summary>Shortens a secret to a hash, by which the log can tell values apart without containing them.</summary>
static class Fingerprint
{
    const int Length = 8;

    public static string Of(string text) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(text)).AsSpan(0, Length));
}
