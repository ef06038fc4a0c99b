using SQLite;

namespace Hollowmere.Server;

/// <summary>When something may happen again to a player.</summary>
sealed class Schedule(Save save, int player, Func<DateTime> now)
{
    readonly Dictionary<string, long> _due = save.Query<DueRow>("SELECT what, due FROM schedule WHERE player = ?", player).ToDictionary(row => row.What, row => row.Due);
    readonly HashSet<string> _changed = [];

    /// <summary>Also true for what was never set.</summary>
    public bool IsDue(string what) => _due.GetValueOrDefault(what) <= now().ToUnix();

    public void Set(string what, DateTime due)
    {
        _due[what] = due.ToUnix();
        _changed.Add(what);
    }

    public void Keep()
    {
        foreach (string what in _changed) save.Execute("INSERT OR REPLACE INTO schedule VALUES (?, ?, ?)", player, what, _due[what]);
        _changed.Clear();
    }

    sealed class DueRow
    {
        [Column("what")] public string What { get; set; } = "";
        [Column("due")] public long Due { get; set; }
    }
}
