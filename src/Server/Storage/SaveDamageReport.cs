namespace Hollowmere.Server;

/// <summary>
/// Tells the player that a damaged or missing save was replaced with an older copy, or that it is lost because there was none. The new save
/// remembers that until they are told.
/// </summary>
static class SaveDamageReport
{
    const string Untold = "untold_damage";

    /// <param name="save">The save that replaces the damaged one.</param>
    public static void Note(Save save) => save.Set(Untold, 1);

    /// <summary>Returns what the player is told, once; null if the save was not replaced.</summary>
    public static Answer? Tell(Save save)
    {
        if (save.Number(Untold) == 0) return null;
        save.Set(Untold, 0);
        if (GameClock.LastPlayed(save) is not { } played) return Answer.Refuse(Refusal.LostSave);
        var offer = Answer.Refuse(Refusal.DamagedSave);
        offer.Error = offer.Error with { Context = played };
        return offer;
    }
}
