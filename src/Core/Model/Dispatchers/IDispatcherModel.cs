namespace Hollowmere.Models.Dispatchers;

/// <summary>
/// How many trains of a content category may be out at once. Categories with the same reference category share their dispatchers, except a
/// category that has its own.
/// </summary>
public interface IDispatcherModel : IReadOnlyModel
{
    int GetPermanentLevel(int contentCategory);
    int GetSlots(int contentCategory, DateTime gameTime);
    int GetPermanentSlots(int contentCategory);

    /// <summary>Returns the number of active temporary dispatchers. Those with more than a year left also count as endless.</summary>
    int GetTemporarySlots(int contentCategory, DateTime gameTime, out int endlessCount);

    /// <summary>Null at the last level.</summary>
    OfferPermanentDispatcherDefinition? GetNextPermanent(int contentCategory);

    /// <summary>Whether the next permanent dispatcher costs less than this, at a price that is open at the player's level.</summary>
    bool IsCheaperForGood(int contentCategory, Article price);

    /// <summary>Returns <see cref="DateTime.MinValue"/> if the dispatcher was never hired.</summary>
    DateTime GetExpiration(int contentCategory, int dispatcherId);

    DateTime GetVideoAvailableTime(int contentCategory);
    bool WasActive(int contentCategory, int dispatcherId);
    bool IsActive(int contentCategory, int dispatcherId);
    bool IsActiveEndless(int contentCategory, int dispatcherId);
    bool CanBuy(int contentCategory, DateTime gameTime);

    /// <summary>Whether the shop offers the dispatcher now. Some are only available with a pack or as a reward.</summary>
    bool CanHire(TemporaryDispatcherDefinition dispatcher, DateTime gameTime);
}
