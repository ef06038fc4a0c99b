namespace Hollowmere.Ui;

/// <summary>
/// Lets the button on the same object redeem a gift code. Where codes are redeemed on the web, the player needs an account.
/// </summary>
public sealed class OpenRedeemGiftCodeButton : OrvelKestraBehavior<PresentationContext>
{
    protected override void WhenCreated() => Get<Button>()!.SetOnClickListener(OnClick);

    void OnClick()
    {
        var backend = Context.CommonApplication!.Backend;
        if (!Context.HasFeature(Feature.WebGiftCode)) Context.Popups.Open(new GiftCodeInputParameters());
        else if (!backend.Login.HasOrvelId()) Context.Popups.Open(new OrvelIdPromotionParameters());
        else
        {
            Context.EventTracking.SendPopupEvent(new("settings_gift_opened", "gamehub"));
            new WebAuthorizedUrlOpener(backend).OpenWebAuthorizedUrlForRedeemCode(null);
        }
    }
}

/// <summary>
/// Lets the button on the same object open the player's consents, or the page about their data if no consent is required.
/// </summary>
public sealed class OpenPrivacySettings : OrvelKestraBehavior<PresentationContext>
{
    [Wire] string _backendURLKey = "";

    protected override void WhenCreated() => Get<Button>()!.SetOnClickListener(() => Open().Forget());

    async Task Open()
    {
        if (Context.AppConfig.RequireConsent && PlatformServices.Current.Consent is { } platform)
            Context.AppConfig.Consents = await platform.ShowSecondLayer();
        else OpenURLButton.Open(Context.CommonApplication!.Backend, _backendURLKey);
    }
}

/// <summary>A switch that only developers see.</summary>
public sealed class DebugLockedRegionVisitModeToggle : OrvelKestraBehavior<PresentationContext>
{
    protected override void WhenCreated()
    {
        Get<ToggleBehaviour>()!.Init(Context.Settings.LockedRegionVisitMode, isOn => Context.Settings.LockedRegionVisitMode = isOn);
        Object.Active = Context.Settings.IsDevelopmentMode;
    }
}
