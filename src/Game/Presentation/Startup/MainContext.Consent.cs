namespace Hollowmere.Presentation;

/// <summary>Asks for the player's consent before the world is shown. If anything fails here, the start continues.</summary>
public sealed partial class MainContext
{
    const string ConsentTag = "CMP";

    /// <summary>The consent platform, while its updates are handled.</summary>
    IConsentPlatform? _usercentrics;

    void InitCMP()
    {
        var platform = PlatformServices.Current.Consent;
        bool cmpEnabled = _gameModelContext.Definitions.GetSetting("global", GameSettingKey.CmpEnabled).Get(0) != 0;
        bool requireConsent = SessionInfo.LoginData?.ConsentManagement?.Required == true;
        bool notAlreadyInitialized = platform is { IsInitialized: false };
        AppConfig.RequireConsent = cmpEnabled && requireConsent && notAlreadyInitialized;
        Log.Debug(
            $"cmpEnabled={cmpEnabled} requireConsent={requireConsent} platformSupported={platform != null} "
            + $"notAlreadyInitialized={notAlreadyInitialized}", ConsentTag);
        if (AppConfig.RequireConsent)
        {
            CollectConsent(platform!).Forget();
            return;
        }
        Log.Debug("CMP initialized! Consent not required.", ConsentTag);
        OnCMPInitialized();
    }

    async Task CollectConsent(IConsentPlatform platform)
    {
        try
        {
            var status = await platform.Initialize();
            _usercentrics = platform;
            platform.ConsentUpdated += OnConsentUpdated;
            AppConfig.Consents = status.ShouldCollectConsent ? await platform.ShowFirstLayer() : status.Consents;
        }
        finally
        {
            OnCMPInitialized();
        }
    }

    void OnCMPInitialized()
    {
        EventAggregator.TriggerAsync(new GameModelContext.OnCMPInitialized());
        EventAggregator.TriggerAsync(new GameModelContext.OnInitialized(_gameModelContext));
    }

    void OnConsentUpdated(ConsentUpdate consentEvent)
    {
        AppConfig.Consents = consentEvent.Consents;
        EventTracking.SendTCFConsent(consentEvent.Tcf);
    }
}
