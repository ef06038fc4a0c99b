using System.Web;
using Corvane.Common.Ads;

namespace Hollowmere.Services;

/// <summary>The settings of a build for its attribution service.</summary>
[Wire]
public sealed class AppsFlyerConfiguration : DataAsset
{
    public string AppsFlyerKey { get; set; } = "";
    public bool DebugMode { get; set; }
}

public enum DeepLinkStatus { Found, NotFound, Error }

/// <param name="Status">Whether the service knows the link.</param>
/// <param name="IsDeferred">Whether the player followed the link before the game was installed.</param>
/// <param name="Parameters">What the link opens.</param>
public readonly record struct DeepLinkResult(
    DeepLinkStatus Status, bool IsDeferred = false, IReadOnlyDictionary<string, string?>? Parameters = null);

/// <summary>Knows which advert has brought the player, and delivers the links with which they open the game.</summary>
public interface IAttribution
{
    event Action<string> ConversionDataReceived;
    event Action<DeepLinkResult> DeepLinkReceived;

    /// <summary>Starts the service. Returns its id for this installation, if it has one.</summary>
    string? Start(AppsFlyerConfiguration settings, string playerId);
    void LogAdRevenue(AdInfo ad);
}

/// <summary>
/// Reports where the player comes from, and follows links into the game. Without an attribution service, only the link that has opened the
/// game is followed.
/// </summary>
public sealed class AppsFlyerManager : ManagerBase
{
    const string LogTag = nameof(AppsFlyerManager);

    readonly IAttribution? _attribution = PlatformServices.Current.Attribution;

    public string AppsFlyerId { get; private set; } = "";

    public override void Init()
    {
        if (_attribution == null)
        {
            FollowOpeningUrl();
            return;
        }
        if (Context.AppConfig.GetConfiguration<AppsFlyerConfiguration>() is not { } settings)
        {
            Log.Warning("The attribution configuration is missing.", LogTag);
            return;
        }
        _attribution.ConversionDataReceived += SetConversionData;
        _attribution.DeepLinkReceived += ProcessDeepLink;
        AppsFlyerId = _attribution.Start(settings, Context.GetModel<IPlayerModel>().Id!) ?? "";
        if (AppsFlyerId != "") Context.EventTracking.Send(new AppsFlyerIdObtainedEvent(AppsFlyerId));
    }

    public override void Dispose()
    {
        _attribution?.ConversionDataReceived -= SetConversionData;
        _attribution?.DeepLinkReceived -= ProcessDeepLink;
        base.Dispose();
    }

    public void SendAdImpression(AdInfo adInfo) => _attribution?.LogAdRevenue(adInfo);

    public void ProcessDeepLink(DeepLinkResult link)
    {
        string? problem = link switch
        {
            { Status: DeepLinkStatus.NotFound } => "Deep link not found!",
            { Status: DeepLinkStatus.Error } => "Deep link error!",
            { Parameters: null } => "Deep link error! Dictionary is null",
            _ => null,
        };
        if (problem == null) Follow(link.IsDeferred, link.Parameters!);
        else Log.Warning(problem, LogTag);
    }

    void Follow(bool isDeferred, IReadOnlyDictionary<string, string?> link)
    {
        string? kind = link.GetValueOrDefault("deep_link_value");
        string? first = link.GetValueOrDefault("deep_link_sub1"), second = link.GetValueOrDefault("deep_link_sub2");
        if (kind == null)
        {
            Log.Warning("Deep link error! No deep_link_value found", LogTag);
            return;
        }
        // The parameter of an account link is a login, which must not get into the log.
        string shown = kind == DeepLink.Account ? "" : $" sub1={first}";
        Log.Debug($"Deep link found! deferred={isDeferred} value={kind}{shown}", LogTag);
        if (!new DeepLink(Context, first, second).TryProcessDeepLink(kind))
            Log.Warning($"Deep link error! Unknown deep_link_value '{kind}'", LogTag);
    }

    void SetConversionData(string conversionData)
    {
        if (conversionData != "") Context.EventTracking.Send(new AppsFlyerEvent(AppsFlyerId, conversionData));
    }

    /// <summary>Follows the link that has opened the game: once per run of the program, however often the game restarts.</summary>
    void FollowOpeningUrl()
    {
        string url = PlatformServices.Current.OpeningUrl;
        if (!Context.AppConfig.ValidUrls.Any(prefix => url.StartsWith(prefix, StringComparison.Ordinal))
            || !Uri.TryCreate(url, UriKind.Absolute, out var link) || !Host.Current.Get<Followed>().Urls.Add(url)) return;
        var query = HttpUtility.ParseQueryString(link.Query);
        Follow(isDeferred: false, query.AllKeys.OfType<string>().ToDictionary(static key => key, key => query[key]));
    }

    sealed class Followed
    {
        public HashSet<string> Urls { get; } = [];
    }
}
