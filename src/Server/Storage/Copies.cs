namespace Hollowmere.Server;

/// <summary>
/// Copies of the save: the last ten, and the last one of each of seven days on which somebody played. They are numbered, and dated by the
/// time within the save: the machine's clock may have been anywhere.
/// </summary>
sealed class Copies(string folder)
{
    const int Days = 7, OfTheLastDay = 10;
    const string Date = "yyyy-MM-dd";

    /// <summary>Those of older games bear a date alone, which comes before any letter.</summary>
    public IEnumerable<string> NewestFirst =>
        Directory.Exists(folder) ? Directory.GetFiles(folder, "*.sqlite").OrderDescending(StringComparer.Ordinal) : [];

    /// <summary>The game goes on without one.</summary>
    public void Make(Save save)
    {
        if (GameClock.LastOf(save) is not { } played) return;            // nobody has
        try
        {
            Directory.CreateDirectory(folder);
            string half = Path.Combine(folder, "half"), day = played.ToString(Date, CultureInfo.InvariantCulture);
            save.CopyTo(half);
            if (!Save.IsSound(half)) throw new InvalidDataException("it is damaged");
            File.Move(half, Path.Combine(folder, string.Create(CultureInfo.InvariantCulture, $"n{LastNumber() + 1:D6}-{day}.sqlite")));
            foreach (string old in Stale()) File.Delete(old);
        }
        catch (Exception error) when (error is SQLiteException or IOException or UnauthorizedAccessException or InvalidDataException)
        {
            Log.Warning($"The save could not be copied: {error.Message}", nameof(Copies));
        }
    }

    int LastNumber() => NewestFirst.Select(Path.GetFileName).FirstOrDefault() is ['n', .. var name]
        && int.TryParse(name.Split('-')[0], CultureInfo.InvariantCulture, out int number) ? number : 0;

    List<string> Stale()
    {
        var days = NewestFirst.GroupBy(static copy => Path.GetFileNameWithoutExtension(copy)[^Date.Length..]).ToList();
        return [.. days[0].Skip(OfTheLastDay), .. days.Skip(1).SelectMany(static day => day.Skip(1)), .. days.Skip(Days).Select(static day => day.First())];
    }
}
