namespace Hollowmere.Services;

public sealed partial class QorinDwhEventTracking
{
    /// <summary>Sends what the player has consented to, in the common format of advertisers (TCF).</summary>
    public void SendTCFConsent(string? tcString) => DwhService.SendEvent("tcf_consent", new { tcString });
}
