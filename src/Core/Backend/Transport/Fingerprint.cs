using System.Security.Cryptography;
using System.Text;

namespace Hollowmere.Backend;

/// <summary>Lets the log tell things apart that may not stand in it.</summary>
static class Fingerprint
{
    const int Length = 8;

    public static string Of(string text) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(text)).AsSpan(0, Length));
}
