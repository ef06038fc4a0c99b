using System.Globalization;

namespace ContentBuilder.Reading;

/// <summary>A row as people wrote it: its names, short rewards and amounts in rounds have not been worked out yet.</summary>
sealed class WrittenRow(Place place, Dictionary<string, (string Text, int Column)> cells)
{
    public string this[string column] => cells.TryGetValue(column, out var cell) ? cell.Text : "";

    public IEnumerable<string> Columns => cells.Keys;

    public Place At(string column = "") => place with { Column = cells.TryGetValue(column, out var cell) ? cell.Column : 0 };

    /// <summary>Returns the number that a cell begins with; 0 if it is empty.</summary>
    public int Int(string column)
    {
        string first = this[column].Split(';')[0];
        return int.TryParse(first, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int value) ? value : 0;
    }

    public WrittenRow With(params ReadOnlySpan<(string Column, object Value)> changes)
    {
        var changed = new Dictionary<string, (string Text, int Column)>(cells);
        foreach (var (column, value) in changes)
            changed[column] = (Convert.ToString(value, CultureInfo.InvariantCulture)!, changed.GetValueOrDefault(column).Column);
        return new(place, changed);
    }

    /// <summary>Returns this row, with the cells of another where this one has none.</summary>
    public WrittenRow Over(WrittenRow other)
    {
        var all = new Dictionary<string, (string Text, int Column)>(cells);
        foreach (string column in other.Columns.Where(column => this[column] == "")) all[column] = (other[column], 0);
        return new(place, all);
    }
}
