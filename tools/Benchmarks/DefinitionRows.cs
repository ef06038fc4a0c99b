/*
 * Measures the typed reading of definition tables against a bare SQLite loop over the same file.
 * The constructor fills a temporary database with one wide and one narrow table, then opens it
 * twice: through the game's store and as a raw connection. Measure sets the two ways of reading
 * side by side for each table.
 */
using Definitions;
using Definitions.Game;
using SQLite;
using SQLitePCL;

namespace Hollowmere.Benchmarks;

/// <summary>Compares how the game reads tables of the definitions with merely stepping through the same rows and columns.</summary>
public sealed class DefinitionRows : Topic
{
    readonly HeadlessGame _game = Headless.Start(AppContext.BaseDirectory);
    readonly string _path = Path.GetTempFileName();
    readonly GameDefinitions _store;
    readonly SQLiteConnection _raw;

    public DefinitionRows()
    {
        // The writing connection is closed at the end of this block, before the store and the
        // read-only connection open the file.
        using (var connection = new SQLiteConnection(_path))
        {
            connection.CreateTable<PresentationDataDefinition>();
            connection.CreateTable<PlayerStationRailUnlock>();
            connection.InsertAll(Enumerable.Range(1, 2_000).Select(id => new PresentationDataDefinition
            {
                Id = id, WindowTitleLoca = $"title {id}", HudSpriteId = $"hud {id}", ArticleId = id,
                ShowTimer = true, BackgroundColorRaw = "#FFFFFF",
            }));
            connection.InsertAll(
                Enumerable.Range(1, 10_000).Select(level => new PlayerStationRailUnlock { Level = level, RailsCount = level }));
        }
        _store = new("benchmark", _path);
        _raw = new(_path, SQLiteOpenFlags.ReadOnly);
    }

    public override void Measure()
    {
        Ratio(
            "wide rows read typed / their columns stepped through", 2.5,
            () => _store.Get<PresentationDataDefinition>(), () => Step("presentation_data"));
        Ratio(
            "narrow rows read typed / their columns stepped through", 2.5,
            () => _store.Get<PlayerStationRailUnlock>(), () => Step("rails_unlock"));
    }

    public override void Dispose()
    {
        // Both users of the file are closed before it is deleted.
        _store.Dispose();
        _raw.Dispose();
        _game.Dispose();
        File.Delete(_path);
        base.Dispose();
    }

    /// <summary>
    /// The name must be the table's name in the database, as it goes into the query unchanged. Here
    /// raw is the static class of SQLitePCL, while _raw is the connection.
    /// </summary>
    void Step(string table)
    {
        raw.sqlite3_prepare_v2(_raw.Handle, $"select * from {table}", out var rows);
        using (rows)
            while (raw.sqlite3_step(rows) == raw.SQLITE_ROW)
                for (int column = raw.sqlite3_column_count(rows) - 1; column >= 0; column--) Read(rows, column);
    }

    /// <summary>
    /// Text is turned into a string, so the baseline also bears the cost of creating strings.
    /// Values that are neither integer nor text are only asked for their type.
    /// </summary>
    static void Read(sqlite3_stmt rows, int column)
    {
        int type = raw.sqlite3_column_type(rows, column);
        if (type == raw.SQLITE_INTEGER) raw.sqlite3_column_int(rows, column);
        else if (type == raw.SQLITE_TEXT) raw.sqlite3_column_text(rows, column).utf8_to_string();
    }
}
