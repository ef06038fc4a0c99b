namespace Hollowmere.Services;

public sealed partial class QorinDwhEventTracking
{
    /// <summary>Sends what the player has consented to.</summary>
    public void SendTCFConsent(IABTCF.Data data) => DwhService.SendEvent("tcf_consent", new
    {
        tcString = data.TcString, cmpSdkId = data.CmpSdkId, cmpSdkVersion = data.CmpSdkVersion, gdprApplies = data.GdprApplies,
        policyVersion = data.PolicyVersion,
    });
}
