/*
 * Holds the ids that certain tables must or must not contain, and compares the content with them.
 * AreThere uses the first two dictionaries, StayFree the third, while SoundsAreThere takes its
 * keys from the schema instead. An id that is added to a dictionary is checked without further
 * code, as long as its table is in the content.
 */
namespace ContentBuilder.Checks;

/// <summary>Checks the rows that the code names by their number or key.</summary>
static class NamedRows
{
    /// <summary>
    /// Ids by table, needed even when the table is empty. Range includes both of its ends, so
    /// Range(14, 18) adds five ids.
    /// </summary>
    static readonly Dictionary<string, int[]> Numbers = new()
    {
        ["article"] = [.. Range(1, 12), .. Range(14, 18), 21, 33, 38, 42, .. Range(46, 52), 12902, 100000, 100002, 100003],
        ["company_rank"] = [1],
        ["consumable"] = [5, .. Range(9, 12)],
        ["container_type"] = [6],
        ["content_category"] = Range(1, 5),
        ["gift_type"] = [5, 6, 102, 103],
        ["notification"] = [100, 200, 300, 400, 500, 600, 700, 800, 900, 1000, .. Range(1100, 1105)],
        ["offer_container"] = [1, 4],
        ["rails_unlock"] = [1],
        ["rarity"] = Range(1, 4),
        ["region"] = [1, 9999],
        ["replacement"] = Range(1, 3),
        ["tab"] = [.. Range(1, 7), 102, 210, 211, .. Range(300, 303), .. Range(402, 405)],
        ["train_level"] = [1],
        ["video_reward"] = [1, 2, 3, 6, 7, 8, 10, 11, 12, 13, 16, 17, 31],
        ["whistle_category"] = [1],
    };

    /// <summary>Rows that the code only needs if their table has any.</summary>
    static readonly Dictionary<string, int[]> NumbersInUse = new()
    {
        ["traintris_block"] = [1, 3, 4],
        ["traintris_wagon"] = [999],
        ["traintris_wagon_reward"] = [2],
    };

    /// <summary>Numbers that mean something else in the code, and that no row may have.</summary>
    static readonly Dictionary<string, int[]> Forbidden = new()
    {
        ["region"] = [1000],
    };

    public static void AreThere(GameContent game)
    {
        // A table of NumbersInUse joins in only once it has a row; an empty one is left alone.
        foreach (var (table, wanted) in Numbers.Concat(NumbersInUse.Where(table => game[table.Key].Count > 0)))
            foreach (int id in wanted.Where(id => game.Find(table, id) == null))
                game.Error(GameContent.FileOf(table), $"the program needs a row with the {game.Written.Layout[table].Key[0]} {id}");
    }

    public static void StayFree(GameContent game)
    {
        foreach (var (table, ids) in Forbidden)
            foreach (int id in ids)
                if (game.Find(table, id) is { } row)
                    game.Error(row.At("id"), $"{id} means something else to the program: choose another id");
    }

    public static void SoundsAreThere(GameContent game)
    {
        // The choices come from the enum in the schema's remark on the first column, which must
        // therefore stay the key column. A remark with "others allowed" gives no choices, and then
        // no sound is asked for.
        string[] keys = game.Written.Layout["generic_audio"].Columns[0].Rule.Choices;
        foreach (string key in keys.Except(game["generic_audio"].Select(row => row.Text("key"))))
            game.Error(GameContent.FileOf("generic_audio"), $"the program plays {key}: add its row");
    }

    /// <summary>
    /// Takes the last number, not a count as Enumerable.Range does: Range(9, 12) gives 9, 10, 11,
    /// 12.
    /// </summary>
    static int[] Range(int first, int last) => [.. Enumerable.Range(first, last - first + 1)];
}
