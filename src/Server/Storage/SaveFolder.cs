namespace Hollowmere.Server;

/// <summary>
/// Looks after the save. One that is damaged, or gone, makes room for the newest copy that can be played, and is kept beside it. The new
/// one is finished before the old one leaves, so it does not matter when the machine loses its power.
/// </summary>
sealed class SaveFolder(string folder)
{
    readonly string _save = Path.Combine(folder, "save.sqlite");
    readonly string _trial = Path.Combine(folder, "trial.sqlite");
    readonly string _restored = Path.Combine(folder, "restored.sqlite");

    public Copies Copies { get; } = new(Path.Combine(folder, "copies"));

    /// <param name="isPlayable">Whether the players of a copy can be read.</param>
    public Save Open(Func<Save, bool> isPlayable)
    {
        if (File.Exists(_restored)) Exchange();                          // what an earlier start has begun
        if (IsMissing() || !Save.IsSound(_save)) Restore(isPlayable, orBeginAnew: true);
        return Open(_save);
    }

    /// <summary>For a save whose players cannot be read, though the file seems sound. False when no copy is better.</summary>
    public bool Replace(Func<Save, bool> isPlayable) => Restore(isPlayable, orBeginAnew: false);

    Save Open(string path) => new(path, Copies.Make);

    /// <summary>At the very first start there is none, or one without tables if that was cut short, but no copy either.</summary>
    bool IsMissing() => (!File.Exists(_save) || new FileInfo(_save).Length == 0) && Copies.NewestFirst.Any();

    bool Restore(Func<Save, bool> isPlayable, bool orBeginAnew)
    {
        bool hasCopy = Copies.NewestFirst.Any(copy => Try(copy, isPlayable));
        if (!hasCopy && !orBeginAnew) return false;
        if (!hasCopy) SaveFiles.Delete(_trial);
        using (var save = Open(_trial)) Damage.Note(save);
        File.Move(_trial, _restored);
        Exchange();
        return true;
    }

    bool Try(string copy, Func<Save, bool> isPlayable)
    {
        SaveFiles.Delete(_trial);
        File.Copy(copy, _trial);
        if (!Save.IsSound(_trial)) return false;
        using var save = Open(_trial);
        return isPlayable(save);
    }

    void Exchange()
    {
        Log.Error($"The save is damaged. It is kept as {SaveFiles.SetAside(_save, "damaged")}.", nameof(SaveFolder));
        File.Move(_restored, _save);
    }
}
