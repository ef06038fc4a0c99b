using System.Net.Security;
using System.Security.Cryptography.X509Certificates;

namespace Hollowmere;

/// <summary>Which servers the game talks to over HTTPS.</summary>
public static class CertificatePolicy
{
    static readonly TimeSpan RetrievalTimeout = TimeSpan.FromMinutes(1);

    /// <summary>
    /// Refuses a wrong host or a missing certificate. Of a chain's problems only an unknown revocation status is tolerated;
    /// anything else must vanish when the chain is built again with the revocation lists fetched.
    /// </summary>
    public static bool RemoteCertificateValidationCallback(object _, X509Certificate? certificate, X509Chain? chain, SslPolicyErrors errors)
    {
        if (errors == SslPolicyErrors.None) return true;
        if (errors != SslPolicyErrors.RemoteCertificateChainErrors || certificate is null || chain is null) return false;
        return Array.TrueForAll(chain.ChainStatus, status => status.Status == X509ChainStatusFlags.RevocationStatusUnknown)
            || IsSoundOnline(new X509Certificate2(certificate), chain.ChainPolicy);
    }

    static bool IsSoundOnline(X509Certificate2 certificate, X509ChainPolicy policy)
    {
        using var chain = new X509Chain();
        chain.ChainPolicy.ExtraStore.AddRange(policy.ExtraStore);
        chain.ChainPolicy.RevocationFlag = X509RevocationFlag.EntireChain;
        chain.ChainPolicy.RevocationMode = X509RevocationMode.Online;
        chain.ChainPolicy.UrlRetrievalTimeout = RetrievalTimeout;
        chain.ChainPolicy.VerificationFlags = X509VerificationFlags.NoFlag;
        return chain.Build(certificate);
    }
}
