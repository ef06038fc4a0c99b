using System.Text.RegularExpressions;

namespace Hollowmere.Presentation;

/// <summary>Once consent is settled, asks the social network for the link that brought the player: it may hold a code for a gift.</summary>
public sealed class FacebookBehaviour : OrvelKestraBehavior<PresentationContext>
{
    const string LogTag = nameof(FacebookBehaviour);

    protected override void WhenStarted()
    {
        if (PlatformServices.Current.SocialNetwork is { } network)
            Context.EventAggregator.RegisterOnce<GameModelContext.OnCMPInitialized>(_ => Initialize(network).Forget());
    }

    async Task Initialize(ISocialNetwork network)
    {
        if (network.IsInitialized) return;
        await network.Initialize();
        if (network.IsInitialized) Process(await network.FetchDeferredAppLinkData());
        else Log.Debug("The social network could not be initialized.", LogTag);
    }

    /// <summary>
    /// Stores the codes in a link. They are sent at once if the account is known; otherwise the main context sends them later.
    /// </summary>
    void Process(AppLink link)
    {
        if (string.IsNullOrEmpty(link.TargetUrl)) return;
        ReengagementCode.TryProcessReengagementLink(link.TargetUrl, Context.Definitions);
        if (link.Extras != null) ReengagementCode.TryProcessReengagementLink(Regex.Unescape(link.Extras), Context.Definitions);
        var main = Context.CommonApplication!.GetContext<MainContext>();
        if (main.AccountRestoreFinished) ReengagementCode.SendReengagementCodes(main.Backend);
    }
}
