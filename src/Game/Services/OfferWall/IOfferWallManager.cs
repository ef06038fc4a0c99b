namespace Hollowmere.Presentation;

/// <summary>Shows offers of partners. Their rewards are reported to the server, not to the game.</summary>
public interface IOfferWallService
{
    /// <summary>Returns false on failure, as does <see cref="Request"/>.</summary>
    Task<bool> Connect(string playerId, bool hasConsent);
    Task<bool> Request(string placement);

    /// <summary>Shows the offers. The task ends when the player leaves them.</summary>
    Task Show(string placement);
}

/// <summary>The keys of the texts that explain the offers before they are shown.</summary>
/// <param name="InfoTextPromotion">The text while the offers pay more; its arguments are the factor and the time left.</param>
public sealed record OfferWallPopupLocas(string InfoText, string InfoTextPromotion, string Button);

public interface IOfferWallManager : IDisposable
{
    OfferWallPopupLocas InfoPopupLocas { get; }

    /// <summary>The promotion that runs now.</summary>
    OfferWallPromotionData? Promotion { get; }

    /// <summary>Asks for the offers of a placement.</summary>
    void Init(string placement);
    bool IsAvailable(string placement);
    void Show(string placement, Action<string> onFailed);
    string GetPlacement();

    /// <summary>Whether the offers pay more now.</summary>
    bool HasPromotionPlacement() => Promotion != null;
}

public static class OfferWallFactory
{
    /// <summary>Returns the offers, or the surveys, of the platform. Without a service, none are ever available.</summary>
    public static IOfferWallManager Create(PresentationContext context)
    {
        ManagerBase manager = context.AppConfig.GetConfiguration<TapResearchConfiguration>() is { } surveys
            ? new TapResearchAdManager(surveys)
            : new TapjoyAdManager();
        manager.Init();
        return (IOfferWallManager)manager;
    }
}

public static class OfferWallPresentationEvents
{
    /// <summary>Raised when a train has come that reminds the player of the partners' offers.</summary>
    /// <param name="ExpiresAt">The end of the promotion that the train announces; the largest date if there is no promotion.</param>
    public readonly record struct OnOfferWallReminderSpawned(DateTime ExpiresAt) : IEvent;
}

public sealed partial class PresentationContext
{
    public IOfferWallManager OfferWall { get; private set; } = null!;

    void CreateOfferWall() => OfferWall = OfferWallFactory.Create(this);
}
