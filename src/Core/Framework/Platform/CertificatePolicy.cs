using System.Net.Security;
using System.Security.Cryptography.X509Certificates;

namespace Hollowmere;

/// <summary>Decides which servers the game trusts with HTTPS.</summary>
public static class CertificatePolicy
{
    const X509ChainStatusFlags Undetermined = X509ChainStatusFlags.RevocationStatusUnknown | X509ChainStatusFlags.OfflineRevocation;

    /// <summary>Accepts what the system's check accepts. In addition, the revocation status of a certificate may be unknown.</summary>
    public static bool RemoteCertificateValidationCallback(object _, X509Certificate? certificate, X509Chain? chain, SslPolicyErrors errors)
    {
        if (errors == SslPolicyErrors.None) return true;
        return errors == SslPolicyErrors.RemoteCertificateChainErrors && certificate is not null && chain is { ChainStatus.Length: > 0 }
            && Array.TrueForAll(chain.ChainStatus, status => (status.Status & ~Undetermined) == 0);
    }
}
