using System.Security.Cryptography;

namespace Hollowmere.Backend;

/// <summary>
/// The secret by which this installation logs in without a token. It is random, since the machine's own id is no secret:
/// other programs can read it, and it stands in logs.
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
