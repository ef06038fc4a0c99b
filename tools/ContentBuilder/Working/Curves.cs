using System.Globalization;
using ContentBuilder.Reading;

namespace ContentBuilder.Working;

/// <summary>The numbers of curves.csv: a single one, or a list that goes by region or by rarity.</summary>
sealed class Curves
{
    public const string File = "content/curves.csv";
    readonly Dictionary<string, double[]> _values = [];
    readonly Report _report;

    public Curves(string root, Report report)
    {
        _report = report;
        foreach (var row in CsvFile.Read(root, Path.Combine(root, File), report))
            _values[row["name"]] = [.. row["value"].Split(';').Select(number => Read(number, row))];
    }

    public double this[string name] => this[name, 1];

    /// <summary>The number for a region or rarity, counted from 1; the last one holds for all that follow.</summary>
    public double this[string name, int number] => List(name)[Math.Clamp(number, 1, List(name).Length) - 1];

    public double[] List(string name)
    {
        if (_values.TryGetValue(name, out double[]? values)) return values;
        _report.Error(new(File), $"the build needs a line {name}");
        return _values[name] = [1];
    }

    double Read(string number, WrittenRow row)
    {
        if (double.TryParse(number, CultureInfo.InvariantCulture, out double value)) return value;
        _report.Error(row.At("value"), $"\"{number}\" is no number");
        return 1;
    }
}
