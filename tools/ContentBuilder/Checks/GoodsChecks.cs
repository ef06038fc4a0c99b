using System.Text.Json;
using ContentBuilder.Working;

namespace ContentBuilder.Checks;

/// <summary>Checks that goods can be had when they open, and that buying them for gems is no cheaper than skipping their trips.</summary>
static class GoodsChecks
{
    public static void HaveASource(GameContent game)
    {
        var first = new Dictionary<int, int>();
        void Source(int article, int level) => first[article] = Math.Min(level, first.GetValueOrDefault(article, int.MaxValue));
        foreach (var row in game["destination"])
            Source(row.Int("article_id"), Math.Min(game.OpensAt(row.Int("unlocked_by")), SoldFrom(game, row.Int("id"))));
        foreach (var row in game["product_level"]) Source(row.Int("article_id"), row.Int("level_from"));
        foreach (var row in game["logistics_track"]) Source(row.Int("article_id"), row.Int("level_from"));
        foreach (var row in game["server_market_offer"].Concat(game["server_job"]))
            foreach (var article in GameContent.Articles(row, "reward")) Source(article.Id, row.Int("level_from"));

        foreach (var row in game["article"].Where(row => row.Int("type_id") > 1 && row.Int("event_id") == 0))
        {
            int level = row.Int("level_from");
            if (!first.TryGetValue(row.Int("id"), out int from))
                game.Error(row.At("@"), $"nothing ever gives {game.Good(row.Int("id"))}: add a destination or a product for it");
            else if (from > level)
                game.Error(
                    row.At("level_from"), $"{game.Good(row.Int("id"))} opens at level {level}, but nothing gives it before level {from}");
        }
    }

    /// <summary>Returns the player level from which an offer opens a destination before its time.</summary>
    static int SoldFrom(GameContent game, int destination) =>
        game["offer_special"].Where(offer => SoldDestination(offer.Text("metadata")) == destination)
            .Select(offer => game.Find("server_offer", offer.Int("id"))?.Int("level_from") ?? int.MaxValue)
            .DefaultIfEmpty(int.MaxValue).Min();

    static int SoldDestination(string metadata) =>
        metadata != "" && JsonDocument.Parse(metadata).RootElement.TryGetProperty("UnlockedDestinationId", out var id) ? id.GetInt32() : 0;

    /// <summary>Checks that inputs open with their product or before it, and that no product needs itself, not even indirectly.</summary>
    public static void OpenBeforeTheirProducts(GameContent game)
    {
        foreach (var row in game["product_level"])
            foreach (int input in row.Ints("article_ids"))
                if (game.Find("article", input)?.Int("level_from") > row.Int("level_from"))
                    game.Error(row.At("article_ids"), $"{game.Good(row.Int("article_id"))} needs {game.Good(input)}, which opens later");
        foreach (var product in game["product"])
            if (Needs(game, product.Int("article_id"), product.Int("article_id"), []))
                game.Error(
                    product.At("article_id"),
                    $"making {game.Good(product.Int("article_id"))} needs {game.Good(product.Int("article_id"))} itself");
    }

    public static void NeverGetDearer(GameContent game)
    {
        foreach (var rows in game["product_level"].GroupBy(row => row.Int("article_id")))
        {
            var levels = rows.OrderBy(row => row.Int("level_from")).ToList();
            foreach (var (before, row) in levels.Zip(levels.Skip(1)))
                foreach (var (old, now) in before.Ints("article_amounts").Zip(row.Ints("article_amounts")))
                    if (now * before.Int("article_amount") > old * row.Int("article_amount"))
                        game.Error(
                            row.At("article_amounts"), $"each unit of {game.Good(rows.Key)} takes more than before level {row.Int("level_from")}");
        }
    }

    static bool Needs(GameContent game, int product, int wanted, HashSet<int> seen) =>
        game["product_level"].Where(row => row.Int("article_id") == product).SelectMany(row => row.Ints("article_ids"))
            .Any(input => input == wanted || seen.Add(input) && Needs(game, input, wanted, seen));

    public static void CostNoLessThanSkipping(GameContent game)
    {
        foreach (var row in game["article"].Where(row => row.Int("type_id") > 1 && row.Real("gem_price") > 0))
        {
            double skipping = game.Economy.Skipping(row.Int("id"), row.Int("level_from"));
            if (row.Real("gem_price") / skipping is < 0.9 or > 1.4)
                game.Error(row.At("gem_price"),
                    $"{game.Good(row.Int("id"))} costs {GameContent.Show(row.Real("gem_price"))} gems a unit; skipping its trips costs {GameContent.Show(skipping)}: leave the cell empty for that");
        }
    }

    /// <summary>Checks that a single order leaves room for everything else.</summary>
    public static void FitTheWarehouse(GameContent game)
    {
        foreach (var row in game["server_job"]) Fits(game, row, "amount", row.Int("article_id"), row.Int("amount"), row.Int("level_from"));
        foreach (var row in game["server_contract"])
            foreach (var asked in GameContent.Price(row, "conditions"))
                Fits(game, row, "conditions", asked.Id, asked.Number, row.Int("level_from"));
        foreach (var row in game["server_city_upgrade"])
            foreach (var asked in GameContent.Price(row, "articles"))
                Fits(game, row, "articles", asked.Id, asked.Number, game.Find("article", asked.Id)!.Int("level_from"));
        foreach (var row in game["product_level"])
            foreach (var (input, amount) in row.Ints("article_ids").Zip(row.Ints("article_amounts")))
                Fits(game, row, "article_amounts", input, amount, row.Int("level_from"));
    }

    static void Fits(GameContent game, Row row, string column, int article, int amount, int level)
    {
        int room = game.RoomAt(level);
        if (amount > 0.4 * room)
            game.Error(
                row.At(column),
                $"{amount} {game.Good(article)} at level {level}: that player's warehouse holds {room}, ask for {0.4 * room:0} at most");
    }
}
