using System.Security.Cryptography;

namespace Hollowmere.Backend;

/// <summary>
/// The secret with which this installation logs in without a token. It is random because the machine's own id is no secret: other programs
/// can read it, and it appears in logs.
/// </summary>
public static class DeviceIdentity
{
    const string Key = "DeviceIdentity";

    public static string Get()
    {
        if (Vault.Get(Key) is { Length: > 0 } known) return known;
        string secret = Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(32));
        Vault.Set(Key, secret);
        return secret;
    }
}
