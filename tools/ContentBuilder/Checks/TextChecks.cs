using System.Text.Json;
using System.Text.RegularExpressions;
using ContentBuilder.Reading;

namespace ContentBuilder.Checks;

/// <summary>Checks that every key in use has an English text, and that every text only names arguments that it gets.</summary>
static partial class TextChecks
{
    public static void RowsHaveTheirTexts(GameContent game)
    {
        foreach (var table in game.Written.Layout.Values)
            foreach (var column in table.Columns.Where(column => HoldsKeys().IsMatch(column.Name)))
                foreach (var row in game[table.Name])
                    foreach (string key in row.List(column.Name).Where(key => key[0] != '$' && !game.Texts.Use(key)))
                        game.Error(row.At(column.Name), $"{column.Name}: no English text is called {key}");
    }

    public static void StartHasItsTexts(GameContent game)
    {
        foreach (var row in game["server_start"])
            foreach (var (name, value) in Words(JsonDocument.Parse(row.Text("json")).RootElement, ""))
            {
                if (name.EndsWith("AssetName") || name.EndsWith("SpriteId"))
                {
                    if (!game.Art.Has("sprites", value)) game.Error(row.At(), $"{name}: content/sprites/ has no {value}");
                }
                else if (RowKey().IsMatch(value) && !game.Texts.Use(value))
                    game.Error(row.At(), $"{name}: no English text is called {value}");
            }
    }

    static IEnumerable<(string Name, string Value)> Words(JsonElement value, string name) => value.ValueKind switch
    {
        JsonValueKind.Object => value.EnumerateObject().SelectMany(member => Words(member.Value, member.Name)),
        JsonValueKind.Array => value.EnumerateArray().SelectMany(member => Words(member, name)),
        JsonValueKind.String => [(name, value.GetString()!)],
        _ => [],
    };

    public static void TutorialsSpeak(GameContent game)
    {
        string first = game["game_settings"].Find(row => row.Text("name") == "first_sequence")?.Text("value") ?? "";
        foreach (string sequence in game["tutorial"].Select(row => row.Text("tutorial_step")).Append(first).Distinct())
        {
            var speeches = game.Texts.English.Keys.Where(key => key.StartsWith($"tutorial.{sequence}.")).ToList();
            speeches.ForEach(key => game.Texts.Use(key));
            if (speeches.Count == 0 && sequence == first)
                game.Error(
                    GameContent.FileOf("tutorial"),
                    $"{first}, with which every player begins, has no speeches: write tutorial.{first}.1 in text/en.csv");
        }
    }

    /// <summary>
    /// Notes texts that the code uses and that are missing. They do not stop the build, so that a screen can be written before its texts:
    /// its keys are shown, which is seen at once. A test fails until they are there.
    /// </summary>
    public static void CodeHasItsTexts(GameContent game)
    {
        foreach (var (key, place) in game.Texts.Named(game.Root).Where(named => !game.Texts.Use(named.Key)))
            game.Report.Note($"{place} shows {key}: write its text in text/en.csv{Nearest.Hint(key, game.Texts.English.Keys)}");
    }

    /// <summary>Checks that {0} and so on are in the column args, which tells translators and programmers what comes there.</summary>
    public static void ArgumentsAreNamed(GameContent game)
    {
        foreach (var (key, row) in game.Texts.English)
            foreach (Match argument in Argument().Matches(row["text"]))
                if (!row["args"].Split(", ").Any(name => name.StartsWith(argument.Groups[1].Value + " ")))
                    game.Error(row.At("text"), $"{key} uses {{{argument.Groups[1].Value}}}, which its args do not name");
    }

    public static void NoneIsIdle(GameContent game)
    {
        var idle = game.Texts.Unused.Where(key => game.Texts.English[key].At().File.EndsWith("en-tables.csv")).ToList();
        if (idle.Count > 0) game.Report.Note($"no row has these texts: {string.Join(", ", idle)}");
    }

    [GeneratedRegex("^(.*_loca_keys?|(ui_)?badge_text|ribbon_text)$")]
    private static partial Regex HoldsKeys();

    [GeneratedRegex(@"^[a-z_]+(\.\w+)+$")]
    private static partial Regex RowKey();

    [GeneratedRegex(@"\{(\d+)")]
    private static partial Regex Argument();
}
