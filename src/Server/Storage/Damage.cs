namespace Hollowmere.Server;

/// <summary>
/// Nobody finds himself in an older game without a word. The save that took a damaged one's place remembers it until it is told.
/// </summary>
static class Damage
{
    const string Untold = "untold_damage";

    /// <param name="save">The one that takes the place.</param>
    public static void Note(Save save) => save.Set(Untold, 1);

    /// <summary>What the player is offered, once; null when all is well.</summary>
    public static Answer? Tell(Save save)
    {
        if (save.Number(Untold) == 0) return null;
        save.Set(Untold, 0);
        if (GameClock.LastOf(save) is not { } played) return Answer.Refuse(Refusal.LostSave);
        var offer = Answer.Refuse(Refusal.DamagedSave);
        offer.Error = offer.Error with { Context = played };
        return offer;
    }
}
