namespace Hollowmere.Server;

/// <summary>What the server remembers of a player beside the models: numbers, and when something may happen again.</summary>
sealed class Notes(Save save, int player, Func<DateTime> now)
{
    readonly Dictionary<string, long> _notes = save.Query<NoteRow>("SELECT name, value FROM note WHERE player = ?", player)
        .ToDictionary(row => row.Name, row => row.Value);
    readonly HashSet<string> _changed = [];

    /// <summary>0 until it is set.</summary>
    public long this[string name]
    {
        get => _notes.GetValueOrDefault(name);
        set
        {
            _notes[name] = value;
            _changed.Add(name);
        }
    }

    /// <summary>Whether something may happen again. Also true if it was never put off.</summary>
    public bool IsDue(string name) => this[name] <= now().ToUnix();

    public void Postpone(string name, DateTime due) => this[name] = due.ToUnix();

    public void Keep()
    {
        foreach (string name in _changed)
            save.Execute("INSERT OR REPLACE INTO note (player, name, value) VALUES (?, ?, ?)", player, name, _notes[name]);
        _changed.Clear();
    }

    sealed class NoteRow
    {
        [Column("name")] public string Name { get; set; } = "";
        [Column("value")] public long Value { get; set; }
    }
}
