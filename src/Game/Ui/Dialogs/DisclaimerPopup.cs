namespace Hollowmere.Ui;

[PopupData(PopupIds.Disclaimer)]
public readonly record struct DisclaimerParameters;

public readonly record struct OnDisclaimerClosed : IEvent;

/// <summary>Explains, above all other popups, why the platform is about to ask whether adverts may track the player.</summary>
public sealed class DisclaimerPopup : MerrowPopup<DisclaimerParameters>
{
    [Wire] ButtonBehaviour _confirmButton = null!;

    public override uint Priority => 999_999;

    protected override void Init() => _confirmButton.Init(() => Context.TrackingAuthorization.CheckTrackingAuthorization(CloseSelf));

    protected override void OnClose()
    {
        base.OnClose();
        Context.PlayerPrefs.AcceptDisclaimer();
        Context.TrackingAuthorization.CheckTrackingAuthorization(static () => { });
    }

    protected override void OnClosed()
    {
        base.OnClosed();
        TriggerEventAsync(new OnDisclaimerClosed());
    }
}
