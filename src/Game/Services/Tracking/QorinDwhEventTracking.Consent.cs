namespace Hollowmere.Services;

public sealed partial class QorinDwhEventTracking
{
    /// <summary>What the player has consented to, in the form that advertisers agree on.</summary>
    public void SendTCFConsent(string? tcString) => DwhService.SendEvent("tcf_consent", new { tcString });
}
