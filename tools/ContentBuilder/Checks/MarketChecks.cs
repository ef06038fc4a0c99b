/*
 * Looks for exchanges that pay back too much and for draws that could come out empty. The three
 * checks are independent: one weighs the price of each market offer against its reward, one looks
 * at the weights of rows and items that are drawn, and one adds up the chances of containers. They
 * change no rows and only report through game.Error.
 */
using ContentBuilder.Working;

namespace ContentBuilder.Checks;

/// <summary>Checks that nobody gets rich by trading, and that every draw can draw something.</summary>
static class MarketChecks
{
    public static void MakeNobodyRich(GameContent game)
    {
        foreach (var row in game["server_market_offer"])
        {
            // Single throws unless the price holds exactly one article.
            var price = GameContent.Price(row, "price").Single();
            var gain = GameContent.Articles(row, "reward").ToList();
            if (price.Id is not (Articles.Gems or Articles.Free) && gain.Exists(paid => paid.Id == Articles.Gems))
                game.Error(row.At("reward"), $"gems for {game.Good(price.Id)}: gems never come out of an exchange");
            if (price.Id != Articles.Gold) continue;
            // Points that one gold stands for, in the home region of the offer's highest level;
            // both sides of the comparison below are in points.
            double goldWorth = game.Economy.Worth(300) / 10 / game.Economy.GoldIn(game.Economy.Home(row.Int("level_to")));
            double back = gain.Where(paid => game.IsGood(paid.Id)).Sum(paid => paid.Number * game.Economy.Goods.Points(paid.Id));
            // With 100 gold at 2 points each, goods of up to 180 points may come back. For 200
            // points the message asks for 200 / 0.9 / 2, rounded up to 112 gold.
            if (back > 0.9 * price.Number * goldWorth)
                game.Error(
                    row.At("price"),
                    $"{price.Number} gold is too cheap at level {row.Int("level_to")}: ask at least {Math.Ceiling(back / 0.9 / goldWorth)}");
        }
    }

    public static void DrawsHaveWeights(GameContent game)
    {
        // A cell without text draws nothing and is skipped; otherwise one positive weight is
        // enough to pass.
        foreach (var (table, column) in new[] { ("reward_pool", "rewards"), ("market", "drop_chances") })
            foreach (var row in game[table].Where(row => row.Text(column) != ""))
                if (GameContent.Items(row, column).Sum(item => item.Weight) <= 0)
                    game.Error(row.At(column), "one of these is drawn: give them weights, like keys 2 *25");
        foreach (var row in game["server_market_offer"].Where(row => row.Int("slot") == 0)
            .Concat(game["server_contract"]).Concat(game["server_job"].Where(row => row.Int("level") == 0)))
            if (row.Int("weight") <= 0) game.Error(row.At("weight"), "rows like this are drawn by weight: with 0 it never comes");
    }

    public static void BoxesAlwaysHoldSomething(GameContent game)
    {
        foreach (var row in game["container"])
        {
            int trains = row.Ints("train_rarity_chance").Sum(), parts = row.Ints("train_part_rarity_chance").Sum();
            // Each list is summed by itself. Parts must have 100 or 0: with 100, trains may have
            // anything up to 100; with 0, trains need 100 or a train named in train_specific.
            // Parts 60 with trains 40 is refused.
            bool whole = parts == 100 ? trains <= 100 : parts == 0 && (trains == 100 || row.Text("train_specific") != "");
            if (!whole) game.Error(row.At("train_part_rarity_chance"), $"the chances must sum to 100: parts have {parts}, trains {trains}");
        }
    }
}
