using System.Web;
using Corvane.Common.Ads;

namespace Hollowmere.Services;

/// <summary>Knows which advert has brought the player, and delivers the links with which they open the game.</summary>
public interface IAttribution
{
    event Action<string> ConversionDataReceived;
    event Action<IReadOnlyDictionary<string, string?>> DeepLinkReceived;

    /// <summary>Starts the service. Returns its id for this installation, if it has one.</summary>
    string? Start(string playerId);
    void LogAdRevenue(AdInfo ad);
}

/// <summary>
/// Reports where the player comes from, and follows links into the game. Without an attribution service, only the link that has opened the
/// game is followed.
/// </summary>
public sealed class AppsFlyerManager : ManagerBase
{
    readonly IAttribution? _attribution = PlatformServices.Current.Attribution;

    public string AppsFlyerId { get; private set; } = "";

    public override void Init()
    {
        if (_attribution == null)
        {
            FollowOpeningUrl();
            return;
        }
        _attribution.ConversionDataReceived += SetConversionData;
        _attribution.DeepLinkReceived += ProcessDeepLink;
        AppsFlyerId = _attribution.Start(Context.GetModel<IPlayerModel>().Id!) ?? "";
        if (AppsFlyerId != "") Context.EventTracking.Send(new AppsFlyerIdObtainedEvent(AppsFlyerId));
    }

    public override void Dispose()
    {
        _attribution?.ConversionDataReceived -= SetConversionData;
        _attribution?.DeepLinkReceived -= ProcessDeepLink;
        base.Dispose();
    }

    public void SendAdImpression(AdInfo adInfo) => _attribution?.LogAdRevenue(adInfo);

    public void ProcessDeepLink(IReadOnlyDictionary<string, string?> link)
    {
        string? kind = link.GetValueOrDefault("deep_link_value");
        if (kind == null) Log.Warning("Deep link error! No deep_link_value found", nameof(AppsFlyerManager));
        else if (!new DeepLink(Context, link.GetValueOrDefault("deep_link_sub1"), link.GetValueOrDefault("deep_link_sub2"))
            .TryProcessDeepLink(kind)) Log.Warning($"Deep link error! Unknown deep_link_value '{kind}'", nameof(AppsFlyerManager));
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
        ProcessDeepLink(query.AllKeys.OfType<string>().ToDictionary(static key => key, key => query[key]));
    }

    sealed class Followed
    {
        public HashSet<string> Urls { get; } = [];
    }
}
