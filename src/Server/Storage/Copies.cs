using System.Text.RegularExpressions;

namespace Hollowmere.Server;

/// <summary>
/// Copies of the save from the last seven days on which somebody played: the last ten of the latest day, and the last one of each other.
/// They are numbered, and dated by the time within the save, since the machine's clock may have been wrong. All other files in their folder
/// are the player's own.
/// </summary>
sealed partial class Copies(string folder)
{
    const int Days = 7, OfTheLastDay = 10;

    public IEnumerable<string> NewestFirst => All().Select(static copy => copy.Path);

    /// <summary>Makes a copy. If that fails, the game goes on without one.</summary>
    public void Make(Save save)
    {
        try
        {
            if (GameClock.LastPlayed(save) is { } played) Write(save, played);
        }
        catch (Exception error)
        {
            Log.Warning($"The save could not be copied: {error.Message}", nameof(Copies));
        }
    }

    void Write(Save save, DateTime played)
    {
        Directory.CreateDirectory(folder);
        string half = Path.Combine(folder, "half");
        try
        {
            SaveFiles.MakeRoom(half);
            save.CopyTo(half);
            if (!Save.IsIntact(half)) throw new InvalidDataException("it is damaged");
            int number = All().Select(static copy => copy.Number).FirstOrDefault();
            string copy;
            do copy = Path.Combine(folder, string.Create(CultureInfo.InvariantCulture, $"n{++number:D6}-{played:yyyy-MM-dd}.sqlite"));
            while (Path.Exists(copy));                                   // the player may have a folder of that name
            File.Move(half, copy);
        }
        finally
        {
            SaveFiles.Delete(half);                                      // on a full disk the save itself needs the room
        }
        foreach (string old in Stale()) Delete(old);
    }

    List<Copy> All() => !Directory.Exists(folder) ? [] :
    [
        .. from path in Directory.GetFiles(folder)
           let name = Name.Match(Path.GetFileName(path))
           where name.Success
           let number = name.Groups["number"] is { Success: true } digits ? int.Parse(digits.ValueSpan, CultureInfo.InvariantCulture) : 0
           let copy = new Copy(path, number, name.Groups["day"].Value)
           orderby copy.Number descending, copy.Day descending
           select copy,
    ];

    IEnumerable<string> Stale()
    {
        var days = All().GroupBy(static copy => copy.Day).ToList();
        return days.SelectMany(static (day, age) => day.Skip(age == 0 ? OfTheLastDay : age < Days ? 1 : 0))
            .Select(static copy => copy.Path);
    }

    /// <summary>Deletes a copy. If that fails, the other old copies are still deleted.</summary>
    static void Delete(string copy)
    {
        try
        {
            File.Delete(copy);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"An old copy stays: {error.Message}", nameof(Copies));
        }
    }

    /// <summary>Matches the names of copies. Those of older versions of the game have only a date.</summary>
    [GeneratedRegex(@"^(n(?<number>[0-9]{6,9})-)?(?<day>[0-9]{4}-[0-9]{2}-[0-9]{2})\.sqlite$")]
    private static partial Regex Name { get; }

    sealed record Copy(string Path, int Number, string Day);
}
