using System.Text.RegularExpressions;
using ContentBuilder.Reading;
using ContentBuilder.Working;
using SQLite;
using SQLitePCL;

namespace ContentBuilder;

/// <summary>Writes finished rows. The same rows give the same bytes, so that an unchanged build is no new version to players.</summary>
static partial class Database
{
    public static void Write(string path, Schema schema, Dictionary<string, List<Row>> rows)
    {
        string half = path + ".half";
        File.Delete(half);
        using (var file = new SQLiteConnection(half))
        {
            file.ExecuteScalar<int>("PRAGMA page_size = 4096");
            file.ExecuteScalar<string>("PRAGMA journal_mode = OFF");
            raw.sqlite3_exec(file.Handle, Remark().Replace(schema.Sql, ""));
            file.RunInTransaction(() =>
            {
                foreach (var table in schema.Tables) Insert(file, table, rows[table.Name]);
            });
            file.Execute("VACUUM");
        }
        File.Move(half, path, overwrite: true);
    }

    static void Insert(SQLiteConnection file, Table table, List<Row> rows)
    {
        string marks = string.Join(',', table.Columns.Select(_ => '?'));
        var insert = SQLite3.Prepare2(file.Handle, $"INSERT INTO \"{table.Name}\" VALUES ({marks})");
        foreach (var row in rows)
        {
            for (int i = 0; i < row.Cells.Length; i++) Bind(insert, i + 1, row.Cells[i], table.Columns[i].Rule.Format);
            var result = SQLite3.Step(insert);
            if (result != SQLite3.Result.Done) throw SQLiteException.New(result, $"{row.At()}: {SQLite3.GetErrmsg(file.Handle)}");
            SQLite3.Reset(insert);
        }
        SQLite3.Finalize(insert);
    }

    static void Bind(sqlite3_stmt insert, int place, object cell, Format format) => _ = cell switch
    {
        // The game cannot read a date from an empty text.
        "" when format == Format.Date => SQLite3.BindNull(insert, place),
        int whole => SQLite3.BindInt(insert, place, whole),
        double real => SQLite3.BindDouble(insert, place, real),
        _ => SQLite3.BindText(insert, place, (string)cell, -1, 0),
    };

    /// <summary>Matches the comments of the schema. They are left out, so that a better comment makes no new version, either.</summary>
    [GeneratedRegex(@"\s*--.*$", RegexOptions.Multiline)]
    private static partial Regex Remark();
}
