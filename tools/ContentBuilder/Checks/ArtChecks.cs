using ContentBuilder.Reading;
using ContentBuilder.Working;

namespace ContentBuilder.Checks;

/// <summary>
/// Checks that every picture, model, sound and tune that a row names is there, and that the lists beside the art are right.
/// </summary>
static class ArtChecks
{
    /// <summary>The folders that the code puts before the names in these columns.</summary>
    static readonly Dictionary<string, string> Folders = new()
    {
        ["calendar_presentation_data.header_sprite_id"] = "header/",
        ["destination.sprite_id"] = "destination/",
        ["destination_level.sprite_id"] = "destination/",
        ["factory.bottom_background_sprite_id"] = "factory/",
        ["factory.top_background_sprite_id"] = "factory/",
        ["job_location_v2.sprite_id"] = "",
        ["location_skin.sprite_id"] = "location_skin/",
        ["presentation_data.header_banner_sprite_id"] = "header/",
        ["question.sprite_id"] = "question/",
        ["region.sprite_id"] = "region/",
        ["splashscreen.sprite_id"] = "splashscreens/",
        ["temporary_dispatcher.asset_name"] = "dispatcher/",
    };

    /// <summary>Columns that name scenes of the world or stages of minigames, which are no art.</summary>
    static readonly HashSet<string> NoArt = ["region.asset_name", "job_location_v2.asset_name", "railrush_stage.asset_name", "railbuilder_stagegroup_stage.asset_name"];

    public static void RowsShowArt(GameContent game)
    {
        foreach (var table in game.Written.Layout.Values)
            foreach (var column in table.Columns)
                if (KindOf(table.Name, column.Name) is { } kind)
                    foreach (var row in game[table.Name])
                        foreach (string name in row.List(column.Name)) Check(game, row, column, kind, name);
    }

    static void Check(GameContent game, Row row, Column column, string kind, string name)
    {
        Wants(game, row, column, kind, Folders.GetValueOrDefault($"{row.Table.Name}.{column.Name}") + name);
        if (row.Table.Name == "contractor") Wants(game, row, column, kind, "contractor/" + Art.LastPart(name));      // the small picture
    }

    static void Wants(GameContent game, Row row, Column column, string kind, string name)
    {
        if (!game.Art.Has(kind, name))
            game.Error(row.At(column.Name), $"{column.Name}: content/{kind}/ has no {name}{game.Art.Hint(kind, name)}");
    }

    /// <summary>Returns the folder in which a column's names are looked for; null if it names no art.</summary>
    static string? KindOf(string table, string column)
    {
        string name = $"{table}.{column}";
        if (column == "audio_clip_id") return "sounds";
        if (table.StartsWith("music_") && column is "clips" or "sound_list") return "music";
        if (Folders.ContainsKey(name) || column.Contains("sprite") || column == "ui_offer_image") return "sprites";
        return column.EndsWith("asset_name") && !NoArt.Contains(name) ? "models" : null;
    }

    public static void ListsAreRight(GameContent game)
    {
        var art = game.Art;
        foreach (string name in art["sprites"].Except(art.Index.Keys).Order(StringComparer.Ordinal))
            game.Error(new("content/sprites/index.csv"), $"{name} has no line: say where it comes from");
        foreach (var (name, row) in art.Index.Where(row => !art["sprites"].Contains(row.Key)))
            game.Error(row.At("name"), $"content/sprites/ has no {name}");
        foreach (var (name, row) in art.Liveries)
        {
            if (!art["models"].Contains(row["model"]))
                game.Error(row.At("model"), $"content/models/ has no {row["model"]}{art.Hint("models", row["model"])}");
            if (art["models"].Contains(name)) game.Error(row.At("name"), $"{name} is a model already");
        }
    }
}
