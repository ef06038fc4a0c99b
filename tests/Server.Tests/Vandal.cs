using SQLite;

namespace Hollowmere.ServerTests;

/// <summary>Damages a save as it happens to files on home computers.</summary>
sealed class Vandal(string folder, Random chance)
{
    const int Page = 4096;

    string Save => Path.Combine(folder, "save.sqlite");

    /// <summary>A copy of the save. There is none for a moment after the first start.</summary>
    string? Copy => new DirectoryInfo(folder).GetDirectories("copies").FirstOrDefault()?.GetFiles("n0*.sqlite")
        .FirstOrDefault(static file => file is { LinkTarget: null, Length: > 0 })?.FullName;

    /// <summary>How often each kind of damage was done.</summary>
    public SortedDictionary<string, int> Done { get; } = new(StringComparer.Ordinal);

    public string Damage()
    {
        (string name, Action act)[] kinds =
        [
            ("bit", () => Change(content => content[chance.Next(content.Length)] ^= (byte)(1 << chance.Next(8)))),
            ("bit in the header", () => Change(content => content[chance.Next(100)] ^= (byte)(1 << chance.Next(8)))),
            ("a text encoding that there is not", () => Change(static content => content[59] = 4)),
            ("bytes", () => Change(content => chance.NextBytes(content.AsSpan(chance.Next(content.Length - 16), 16)))),
            ("empty page", () => Change(content => AnyPage(content).Clear())),
            ("foreign page", () => Change(content => chance.NextBytes(AnyPage(content)))),
            ("page twice", () => Change(content => AnyPage(content).CopyTo(AnyPage(content)))),
            ("cut", () => Write(content => content[..chance.Next(content.Length)])),
            ("grown", () => Write(content => [.. content, .. content[..chance.Next(content.Length)]])),
            ("gone", () => File.Delete(Save)),
            ("emptied", () => Write(_ => [])),
            ("replaced", () => Write(_ => "This is no save."u8.ToArray())),
            ("read-only", () => File.SetAttributes(Save, FileAttributes.ReadOnly)),
        ];
        return Do(kinds);
    }

    /// <summary>
    /// Leaves something among the copies: a file of a player or a program, or something that is called like a copy and is none.
    /// </summary>
    public string Litter()
    {
        string copies = Path.Combine(folder, "copies");
        if (!Directory.Exists(copies)) return "";
        int last = Directory.GetFiles(copies, "n0*").Max(static copy => int.Parse(Path.GetFileName(copy)[1..7]));
        string newest = Path.Combine(copies, $"n{last + 1:D6}-2026-12-28.sqlite");
        void Leave(string name) => File.WriteAllText(Path.Combine(copies, name), "my own");
        return " and " + Do([
            ("a tidy folder", () => { }),
            ("a file of the player's own", () => Leave("backup.sqlite")),
            ("one with a short name", () => Leave("a.sqlite")),
            ("folders where copies are made", () =>
            {
                Directory.CreateDirectory(Path.Combine(copies, "half", "my own"));
                Directory.CreateDirectory(Path.Combine(newest, "my own"));
            }),
            ("a copy's copy", () => Leave("2026-12-28 (1).sqlite")),
            ("an empty copy", () => File.WriteAllText(newest, "")),
            ("no copy at all", () => File.WriteAllText(newest, "This is no save.")),
            ("a pipe, which keeps its reader waiting", () =>
            {
                if (!OperatingSystem.IsWindows()) Process.Start("mkfifo", [newest]).WaitForExit();
            }),
            ("a copy that cannot be read", () =>
            {
                if (OperatingSystem.IsLinux()) File.CreateSymbolicLink(newest, "/proc/self/mem");
            }),
        ]);
    }

    /// <summary>
    /// Changes the save so that the game's code cannot read it, and restores it after an action, as if only the code had been faulty.
    /// </summary>
    public void BreakCode(Action during)
    {
        byte[] sound = File.ReadAllBytes(Save);
        using (var save = new SQLiteConnection(Save))
        {
            save.Execute("UPDATE model SET json = '[]', seal = NULL WHERE name = (SELECT name FROM model ORDER BY random() LIMIT 1)");
            save.Execute("DELETE FROM whole");
        }
        during();
        File.WriteAllBytes(Save, sound);
        Count("fault of the game");
    }

    /// <summary>
    /// Deletes, moves or replaces the save while the server uses it. On Windows that cannot happen, since files in use are locked.
    /// </summary>
    public void TakeAway()
    {
        if (OperatingSystem.IsWindows()) return;
        Do([
            ("deleted in use", () => File.Delete(Save)),
            ("moved in use", () => File.Move(Save, Save + ".moved", overwrite: true)),
            ("replaced in use", () =>
            {
                if (Copy is not { } copy) return;
                File.Copy(copy, Save + ".older", overwrite: true);
                File.Move(Save + ".older", Save, overwrite: true);
            }),
        ]);
    }

    /// <summary>Kills a server while it is restoring a damaged save.</summary>
    public void Interrupt()
    {
        string trial = Path.Combine(folder, "trial.sqlite");
        var wait = TimeSpan.FromMilliseconds(chance.Next(700));
        long begun = 0;
        File.Delete(trial);
        ServerProcess.StartAndKill(Path.GetDirectoryName(folder)!, () =>
        {
            if (begun == 0 && File.Exists(trial)) begun = Stopwatch.GetTimestamp();
            return (begun != 0 && Stopwatch.GetElapsedTime(begun) > wait) || File.Exists(Path.Combine(folder, "address"));
        });
        Count("killed while it was restored");
    }

    string Do((string Name, Action Act)[] kinds)
    {
        var (name, act) = kinds[chance.Next(kinds.Length)];
        act();
        return Count(name);
    }

    string Count(string name)
    {
        Done[name] = Done.GetValueOrDefault(name) + 1;
        return name;
    }

    Span<byte> AnyPage(byte[] content) => content.AsSpan(chance.Next(content.Length / Page) * Page, Page);

    void Change(Action<byte[]> change) => Write(content =>
    {
        change(content);
        return content;
    });

    void Write(Func<byte[], byte[]> change) => File.WriteAllBytes(Save, change(File.ReadAllBytes(Save)));
}
