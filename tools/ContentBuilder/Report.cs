namespace ContentBuilder;

/// <summary>Where something is written: a file of the project, line and column from 1 (0: the whole file or line).</summary>
readonly record struct Place(string File, int Line = 0, int Column = 0)
{
    public override string ToString() => Line == 0 ? File : Column == 0 ? $"{File}({Line})" : $"{File}({Line},{Column})";
}

/// <summary>Collects all mistakes, so that one run tells everything. Editors and the build make links of lines in this form.</summary>
sealed class Report
{
    readonly HashSet<string> _said = [];
    readonly List<(Place Place, string Line)> _errors = [];
    readonly List<string> _notes = [];

    public int Errors => _errors.Count;

    public void Error(Place place, string sentence)
    {
        string line = $"{place}: error: {sentence}";
        if (_said.Add(line)) _errors.Add((place, line));
    }

    /// <summary>Adds something to know, which does not stop the build.</summary>
    public void Note(string sentence) => _notes.Add(sentence);

    public void Print(TextWriter output)
    {
        foreach (var (_, line) in _errors.OrderBy(error => error.Place.File, StringComparer.Ordinal).ThenBy(error => error.Place.Line))
            output.WriteLine(line);
        foreach (string note in _notes) output.WriteLine($"note: {note}");
    }
}
