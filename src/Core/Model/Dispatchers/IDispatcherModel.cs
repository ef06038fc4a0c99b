namespace Hollowmere.Models.Dispatchers;

/// <summary>
/// How many trains of a content category may be out at once. Categories with the same reference category share their
/// dispatchers, unless one has its own.
/// </summary>
public interface IDispatcherModel : IReadOnlyModel
{
    int GetPermanentLevel(int contentCategory);
    int GetSlots(int contentCategory, DateTime gameTime);
    int GetPermanentSlots(int contentCategory);

    /// <summary>Endless ones have more than a year left.</summary>
    int GetTemporarySlots(int contentCategory, DateTime gameTime, out int endlessCount);

    /// <summary>Null at the last level.</summary>
    OfferPermanentDispatcherDefinition? GetNextPermanent(int contentCategory);

    /// <summary>The smallest date when never hired.</summary>
    DateTime GetExpiration(int contentCategory, int dispatcherId);

    DateTime GetVideoAvailableTime(int contentCategory);
    bool WasActive(int contentCategory, int dispatcherId);
    bool IsActive(int contentCategory, int dispatcherId);
    bool IsActiveEndless(int contentCategory, int dispatcherId);
    bool CanBuy(int contentCategory, DateTime gameTime);

    /// <summary>Some only come with a pack or a reward.</summary>
    bool CanHire(TemporaryDispatcherDefinition dispatcher, DateTime gameTime);
}
