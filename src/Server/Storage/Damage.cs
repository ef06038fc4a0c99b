namespace Hollowmere.Server;

/// <summary>
/// Nobody finds himself in an older game without a word. The save that took a damaged one's place remembers it until it is told.
/// </summary>
static class Damage
{
    const string Untold = "untold_damage";
    const long NoCopy = -1;

    /// <param name="save">The one that took the place.</param>
    /// <param name="copiedAt">Null when there was no sound copy.</param>
    public static void Note(Save save, DateTime? copiedAt) => save.Set(Untold, copiedAt?.ToUnix() ?? NoCopy);

    /// <summary>What the player is offered, once; null when all is well.</summary>
    public static string? Tell(Save save)
    {
        long copiedAt = save.Number(Untold);
        if (copiedAt == 0) return null;
        save.Set(Untold, 0);
        return "Your saved game is damaged. We have kept the file. " + (copiedAt == NoCopy
            ? "There is no sound copy of it, so a restart begins a new railway."
            : string.Create(
                CultureInfo.InvariantCulture, $"Restart to go on from its copy of {copiedAt.FromUnix().ToLocalTime():d MMMM, HH:mm}."));
    }
}
