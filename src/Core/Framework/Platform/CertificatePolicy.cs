using System.Net.Security;
using System.Security.Cryptography.X509Certificates;

namespace Hollowmere;

/// <summary>Which servers the game talks to over HTTPS.</summary>
public static class CertificatePolicy
{
    const X509ChainStatusFlags Undetermined = X509ChainStatusFlags.RevocationStatusUnknown | X509ChainStatusFlags.OfflineRevocation;

    /// <summary>The system's check decides. Only that nobody could be asked whether the certificate was revoked is tolerated.</summary>
    public static bool RemoteCertificateValidationCallback(object _, X509Certificate? certificate, X509Chain? chain, SslPolicyErrors errors)
    {
        if (errors == SslPolicyErrors.None) return true;
        return errors == SslPolicyErrors.RemoteCertificateChainErrors && certificate is not null && chain is { ChainStatus.Length: > 0 }
            && Array.TrueForAll(chain.ChainStatus, status => (status.Status & ~Undetermined) == 0);
    }
}
