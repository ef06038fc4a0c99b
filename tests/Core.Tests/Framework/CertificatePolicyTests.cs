/*
 * Makes an authority and a server certificate in memory and hands their chain to the policy's
 * callback. Each case joins at most one real defect of the chain with the errors that a connection
 * would report. Only the case whose sole problem is the unknown revocation may be accepted.
 */
using System.Net.Security;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;

namespace Hollowmere.CoreTests.Framework;

/// <summary>Tests real certificate chains whose authority publishes no revocations, so that none can be checked.</summary>
public sealed class CertificatePolicyTests
{
    const SslPolicyErrors ChainErrors = SslPolicyErrors.RemoteCertificateChainErrors;

    [Theory]
    [InlineData("nothing", ChainErrors, true)]
    [InlineData("nothing", ChainErrors | SslPolicyErrors.RemoteCertificateNameMismatch, false)]
    [InlineData("nothing", SslPolicyErrors.RemoteCertificateNotAvailable, false)]
    [InlineData("expired", ChainErrors, false)]
    [InlineData("untrusted", ChainErrors, false)]
    public void Only_an_unknown_revocation_is_tolerated(string alsoWrong, SslPolicyErrors errors, bool isAccepted)
    {
        var now = Clock.Utc;
        using var authorityKey = ECDsa.Create();
        using var serverKey = ECDsa.Create();
        var own = new CertificateRequest("CN=Authority", authorityKey, HashAlgorithmName.SHA256);
        // Without this mark the authority may not issue certificates, and the chain would fail for
        // an unintended reason.
        own.CertificateExtensions.Add(X509BasicConstraintsExtension.CreateForCertificateAuthority());
        using var authority = own.CreateSelfSigned(now.AddDays(-9), now.AddDays(9));
        // The expired certificate was valid from two days ago until yesterday, within the
        // authority's own period.
        using var certificate = new CertificateRequest("CN=Server", serverKey, HashAlgorithmName.SHA256)
            .Create(authority, now.AddDays(-2), now.AddDays(alsoWrong == "expired" ? -1 : 1), [1]);

        // Offline forbids downloads, so the revocation stays unknown. Only CustomTrustStore is
        // trusted; from ExtraStore the authority merely completes the chain.
        using var chain = new X509Chain
        {
            ChainPolicy = { RevocationMode = X509RevocationMode.Offline, TrustMode = X509ChainTrustMode.CustomRootTrust },
        };
        (alsoWrong == "untrusted" ? chain.ChainPolicy.ExtraStore : chain.ChainPolicy.CustomTrustStore).Add(authority);
        // Fails even when nothing else is wrong, and fills the chain's status for the callback.
        Assert.False(chain.Build(certificate));

        Assert.Equal(isAccepted, CertificatePolicy.RemoteCertificateValidationCallback(this, certificate, chain, errors));
    }
}
