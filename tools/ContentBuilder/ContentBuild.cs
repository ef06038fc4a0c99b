using ContentBuilder.Checks;
using ContentBuilder.Reading;
using ContentBuilder.Working;

namespace ContentBuilder;

/// <summary>One run over the content below a project's root: read, work out, check, write.</summary>
sealed class ContentBuild
{
    readonly string _root;
    readonly Tables _tables;
    readonly Dictionary<string, List<Row>> _rows;

    public Report Report { get; } = new();
    public GameContent Game { get; }

    public ContentBuild(string root)
    {
        _root = root;
        _tables = new(root, Report);
        var texts = new Texts(root, Report);
        var curves = new Curves(root, Report);
        var economy = new Economy(_tables, curves);
        new MadeRows(_tables, economy, curves).Add();
        var rewards = new ShortReward(_tables, economy, Report);
        var cells = new Cells(_tables, rewards, Report);
        _rows = new Finisher(_tables, new Orders(_tables, economy, curves, rewards, Report), cells, texts, Report).All();
        Game = new(root, _tables, _rows, economy, texts, new(root, Report), Report);
        if (Report.Errors == 0) AllChecks.Run(Game);                      // rows with wrong cells would only be reported twice
    }

    /// <summary>Writes content/built; after mistakes the last good files stay.</summary>
    public void Write()
    {
        if (Report.Errors > 0) return;
        string built = Path.Combine(_root, "content/built");
        Directory.CreateDirectory(Path.Combine(built, "text"));
        foreach (var (schema, name) in _tables.Schemas.Zip(["data.sqlite", "server.sqlite"]))
            Database.Write(Path.Combine(built, name), schema, _rows);
        File.WriteAllText(Path.Combine(built, $"text/{TestLanguage.Code}.csv"), TestLanguage.File(Game.Texts));
    }
}
