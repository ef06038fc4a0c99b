using System.Text.RegularExpressions;
using ContentBuilder.Reading;

namespace ContentBuilder.Working;

/// <summary>Turns every written row into the rows that the databases hold.</summary>
sealed partial class Finisher(Tables tables, Orders orders, Cells cells, Texts texts, Report report)
{
    /// <summary>Tables without a key of their own, and the columns that name their texts.</summary>
    static readonly Dictionary<string, string[]> Keyless = new()
    {
        ["job_line_v2"] = ["job_location_id", "level"],
        ["dialogue_step"] = ["dialogue_id", "step"],
        ["divider"] = ["category", "priority_threshold"],
    };

    public Dictionary<string, List<Row>> All()
    {
        var all = tables.Layout.Values.ToDictionary(table => table.Name, All);
        foreach (var unlock in all["server_unlock"].Where(static unlock => unlock.List("stories").Length > 0))
            foreach (var line in all["destination"].Where(line => line.Int("unlocked_by") == unlock.Int("unlocked_content_id")))
                line.Set("story", unlock.Ints("stories")[0]);
        var express = all["server_job"].Where(static job => job.Text("bonus_reward") != "").ToLookup(static job => job.Int("job_location_id"));
        foreach (var place in all["job_location_v2"])
            place.Set("express_from", FirstLevel(express[place.Int("job_location_id")]));
        var chapters = all["server_job"].Where(static job => job.Int("sequence") == 0)
            .ToLookup(static job => (job.Int("job_location_id"), job.Int("level")));
        foreach (var line in all["job_line_v2"])
            line.Set("level_from", FirstLevel(chapters[(line.Int("job_location_id"), line.Int("level"))]));
        return all;

        static int FirstLevel(IEnumerable<Row> jobs) => jobs.Select(static job => job.Int("level_from")).DefaultIfEmpty().Min();
    }

    List<Row> All(Table table)
    {
        var rows = new List<Row>();
        var met = new Dictionary<string, Place>();
        foreach (var written in tables[table.Name])
            foreach (var one in orders.Of(table.Name, written))
            {
                var row = new Row(table, [.. table.Columns.Select(column => cells.Read(column, one))], written);
                string name = string.Join('.', Keyless.GetValueOrDefault(table.Name, table.Key).Select(row.Text));
                if (table.Key.Length > 0 && !met.TryAdd(name, written.At()) && met[name] != written.At())
                    report.Error(written.At(table.Key[0]), $"line {met[name].Line} is row {name} already");
                CompareLists(row);
                NameTexts(row, name);
                if (!Continues(rows.LastOrDefault(), row)) rows.Add(row);
            }
        return rows;
    }

    void CompareLists(Row row)
    {
        foreach (var column in row.Table.Columns.Where(column => column.Rule.ParallelTo != null))
        {
            int length = row.List(column.Name).Length, other = row.List(column.Rule.ParallelTo!).Length;
            if (length != other)
                report.Error(row.At(column.Name), $"{column.Name} has {length} values, but {column.Rule.ParallelTo} has {other}");
        }
    }

    /// <summary>Fills empty cells with the keys of their texts. A text is called after its row: train.1203.name.</summary>
    void NameTexts(Row row, string name)
    {
        foreach (var column in row.Table.Columns.Where(column => column.Name.EndsWith("_loca_key") && row.Text(column.Name) == ""))
        {
            string key = $"{row.Table.Name}.{name}.{column.Name[..^"_loca_key".Length]}";
            if (texts.Use(key)) row.Set(column.Name, key);
            else if (!MayLackText().IsMatch(column.Name))
                report.Error(row.At(column.Name), $"{column.Name}: write its text in text/en-tables.csv under {key}");
        }
    }

    /// <summary>Extends the row of the level before, if nothing has grown since. Returns false if something has.</summary>
    static bool Continues(Row? before, Row row)
    {
        if (before == null || !row.Has("level_to") || !before.SameButLevels(row) || before.Int("level_to") + 1 != row.Int("level_from"))
            return false;
        before.Set("level_to", row["level_to"]);
        return true;
    }

    [GeneratedRegex("^(description|description_finished|grade|help_.*|hint|override|pass_button|presentation|progress|sequence|single)_loca_key$")]
    private static partial Regex MayLackText();
}
