/*
 * Compares the rows of the level, train and gift tables and reports where growth stalls or gifts
 * grow too large. Each public method is a check of its own: it reads rows from the GameContent,
 * hands mistakes to game.Error and leaves no state for another. Rows are compared in the order in
 * which the table gives them, since nothing is sorted here.
 */
using ContentBuilder.Working;

namespace ContentBuilder.Checks;

/// <summary>Checks that players and trains grow step by step, without a gap.</summary>
static class LevelChecks
{
    /// <summary>The region of trains that serve the region in which they are won.</summary>
    const int PlayersRegion = 1000;

    public static void Rise(GameContent game)
    {
        var levels = game["player_level"];
        for (int i = 0; i < levels.Count; i++)
        {
            // The position decides which level is expected: rows 1, 2, 4, 5 give two errors, one
            // for level 3 and one for level 4.
            if (levels[i].Int("level") != i + 1) game.Error(levels[i].At("level"), $"level {i + 1} is missing before this row");
            if (i > 0 && levels[i].Int("xp") <= levels[i - 1].Int("xp"))
                game.Error(levels[i].At("xp"), "each level needs more experience than the one before");
            // The first level is exempt, here as in the comparison above, because no step leads up
            // to it.
            if (i > 0 && GameContent.Items(levels[i], "rewards").Count == 0)
                game.Error(levels[i].At("rewards"), $"level {i + 1} gives nothing");
        }
        if (levels.Count != game.Economy.TopLevel)
            game.Error(GameContent.FileOf("player_level"), $"the levels end at {levels.Count}, max_level is {game.Economy.TopLevel}");
    }

    public static void GiveTrainsPower(GameContent game)
    {
        var steps = game["train_upgrade"]
            .Select(row => (row.Int("region"), row.Int("train_rarity"), row.Int("content_category"), row.Int("level"))).ToHashSet();
        foreach (var train in game["train"])
        {
            int category = game.Find("content_category", train.Int("content_category"))!.Int("reference_category_id");
            // Trains of PlayersRegion have no steps looked up under their own number; they need
            // those of region 1.
            int region = train.Int("region") == PlayersRegion ? 1 : train.Int("region");
            // A level counts as missing when either table lacks it. Only the lowest one is
            // reported, and a max_level of 0 asks for nothing.
            var missing = Enumerable.Range(1, train.Int("max_level")).Where(level =>
                !steps.Contains((region, train.Int("rarity_id"), category, level))
                    || game.Find("train_level", level) == null).ToList();
            if (missing.Count > 0)
                game.Error(
                    train.At("max_level"),
                    $"train_upgrade and train_level have no row for level {missing[0]} of such trains: their power would be 0");
        }
    }

    public static void MakeTrainsStronger(GameContent game)
    {
        // Starting from zeros makes the first row need powers above 0.
        int[] before = [0, 0, 0, 0];
        foreach (var row in game["train_level"])
        {
            int[] power = row.Ints("power");
            // Each number must exceed the one in the same place a row earlier, but neighbours
            // within a row may be equal: 5, 5, 7, 9 passes after 4, 4, 6, 8.
            if (power.Length != 4) game.Error(row.At("power"), "power needs a number for each of the four rarities");
            else if (power.Zip(before).Any(pair => pair.First <= pair.Second) || !power.SequenceEqual(power.Order()))
                game.Error(row.At("power"), $"level {row.Int("train_level")}: power must rise with the level and with the rarity");
            before = power;
        }
    }

    /// <summary>Checks that three tasks and a daily present bring no more gems than it costs to skip two hours.</summary>
    public static void KeepGemsDear(GameContent game)
    {
        // Rows without gems count as 0 in the average, and an empty table gives 0 instead of an
        // exception.
        double Gems(string table) => game[table].Select(row =>
            GameContent.Articles(row, "reward").Where(paid => paid.Id == Articles.Gems).Sum(paid => paid.Number))
            .DefaultIfEmpty().Average();
        // 120 to the power of 0.6 is about 17.7, so the limit is 19.7 rounded up: 20 gems.
        double aDay = Gems("server_daily_reward") + 3 * Gems("server_task"), twoHours = Math.Ceiling(2 + Math.Pow(120, 0.6));
        if (aDay > twoHours)
            game.Error(
                GameContent.FileOf("server_daily_reward"),
                $"the gifts of a day hold {GameContent.Show(aDay)} gems; skipping two hours costs {twoHours}");
    }
}
