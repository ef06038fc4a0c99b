using System.Globalization;
using ContentBuilder.Reading;

namespace ContentBuilder.Working;

/// <summary>A finished row: its cells as they stand in the database, and where it was written.</summary>
sealed class Row(Table table, object[] cells, WrittenRow written)
{
    public Table Table => table;
    public object[] Cells => cells;
    public object this[string column] => cells[IndexOf(column)];

    public Place At(string column = "") => written.At(column);

    public int Int(string column) => Convert.ToInt32(this[column], CultureInfo.InvariantCulture);
    public double Real(string column) => Convert.ToDouble(this[column], CultureInfo.InvariantCulture);
    public string Text(string column) => Convert.ToString(this[column], CultureInfo.InvariantCulture)!;
    public string[] List(string column) => Text(column).Split(';', StringSplitOptions.RemoveEmptyEntries);
    public int[] Ints(string column) => [.. List(column).Select(number => int.Parse(number, CultureInfo.InvariantCulture))];

    public void Set(string column, object value) => cells[IndexOf(column)] = value;

    public bool Has(string column) => IndexOf(column) >= 0;

    int IndexOf(string column) => Array.FindIndex(table.Columns, known => known.Name == column);

    /// <summary>Whether two rows say the same apart from the player levels they are for.</summary>
    public bool SameButLevels(Row other)
    {
        for (int i = 0; i < cells.Length; i++)
            if (table.Columns[i].Name is not ("level_from" or "level_to") && !cells[i].Equals(other.Cells[i])) return false;
        return true;
    }
}
