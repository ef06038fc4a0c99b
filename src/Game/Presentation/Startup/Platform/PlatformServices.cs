using Corvane.Common.Ads;
using Corvane.Common.Payments;

namespace Hollowmere.Presentation;

/// <summary>
/// The services of a store or a platform. A desktop has none of them, and the player is not asked about them there. A program for another
/// platform sets its own before the first scene.
/// </summary>
public sealed class PlatformServices
{
    public static PlatformServices Current => Host.Current.Get<PlatformServices>();

    /// <summary>The link with which the game was opened; mostly empty.</summary>
    public string OpeningUrl { get; set; } = "";

    public IConsentPlatform? Consent { get; set; }
    public IAppUpdates? AppUpdates { get; set; }
    public IGameService? GameService { get; set; }
    public ISocialNetwork? SocialNetwork { get; set; }
    public IAdNetwork AdNetwork { get; set; } = new NoAdNetwork();
    public IAdvertisingIdentifier? AdvertisingIdentifier { get; set; }
    public IAnalyticsService? Analytics { get; set; }
    public IAttribution? Attribution { get; set; }
    public IOfferWallService? OfferWall { get; set; }
    public ISurveyService? Surveys { get; set; }
    public ILocalNotifications? Notifications { get; set; }
    public IPushMessaging? PushMessaging { get; set; }

    /// <summary>Without one nothing is sold for money.</summary>
    public IStore? Store { get; set; }
}

/// <summary>The player's answer for one service that processes data.</summary>
public sealed record ServiceConsent(string TemplateId, bool Status);

public sealed record ConsentStatus(bool ShouldCollectConsent, List<ServiceConsent> Consents);

/// <param name="Tcf">All answers in the common format of advertisers, and which platform has asked for them.</param>
public sealed record ConsentUpdate(List<ServiceConsent> Consents, IABTCF.Data Tcf);

/// <summary>Asks players what may be done with their data, and stores the answer.</summary>
public interface IConsentPlatform
{
    bool IsInitialized { get; }

    event Action<ConsentUpdate> ConsentUpdated;

    Task<ConsentStatus> Initialize();

    /// <summary>Ends when the player has answered.</summary>
    Task<List<ServiceConsent>> ShowFirstLayer();

    /// <summary>Asks about each service separately, for players who want to change their answers.</summary>
    Task<List<ServiceConsent>> ShowSecondLayer();
}

public readonly record struct AppUpdateInfo(bool IsAvailable, bool IsImmediateAllowed);

/// <summary>A store that updates the game from within.</summary>
public interface IAppUpdates
{
    Task<AppUpdateInfo> GetAppUpdateInfo();

    /// <summary>An update that succeeds ends the program: this returns only with the reason why it did not.</summary>
    Task<string> StartImmediateUpdate();
}

/// <summary>The account that the player has with the platform.</summary>
public interface IGameService
{
    /// <summary>The code with which the server can ask who the player is. It may arrive a while after the sign-in.</summary>
    string? ServerAuthCode { get; }

    /// <summary>Throws with the platform's reason when it fails.</summary>
    Task Authenticate(bool silent);

    void SignOut();
}

/// <summary>The link that brought a new player to install the game.</summary>
public sealed record AppLink(string? TargetUrl, string? Extras);

public interface ISocialNetwork
{
    bool IsInitialized { get; }

    /// <summary>Also reports that the game was opened.</summary>
    Task Initialize();

    Task<AppLink> FetchDeferredAppLinkData();
}
