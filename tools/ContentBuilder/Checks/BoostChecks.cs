using ContentBuilder.Working;

namespace ContentBuilder.Checks;

/// <summary>
/// Checks that each boost has an effect: it adds or multiplies as the game expects it, and affects everything that it should.
/// </summary>
static class BoostChecks
{
    const int Multiply = 0, Add = 1;

    /// <summary>The tables in which the affected ids of a category are.</summary>
    static readonly Dictionary<string, string> Tables = new()
    {
        ["train_power"] = "rarity",
        ["train_power_era"] = "era",
        ["train_power_specific"] = "train",
        ["train_power_content_category"] = "content_category",
        ["ticket_generating_time"] = "article",
        ["ticket_generating_capacity"] = "article",
        ["article"] = "article",
        ["factory_product_amount"] = "factory",
        ["factory_production_time"] = "factory",
        ["destination_income"] = "Location",
    };

    public static void HaveAnEffect(GameContent game)
    {
        var fares = game["destination"]
            .Where(stop => stop.Int("article_id") == Articles.Gold).Select(stop => stop.Int("location_id")).ToList();
        foreach (var boost in game["boost"])
        {
            string category = boost.Text("category");
            bool isAdded = category.StartsWith("train_power", StringComparison.Ordinal) || category == "ticket_generating_capacity";
            if (boost.Int("operation") != (isAdded ? Add : Multiply))
                game.Error(
                    boost.At("operation"),
                    isAdded
                        ? "power and room for tickets are added: write operation 1 and a number"
                        : "only power and room for tickets are added: write operation 0 and a factor");
            var ids = boost.Ints("affected_ids");
            if (Tables.TryGetValue(category, out string? table)
                && ids.Where(id => game.Find(table, id) == null).ToList() is [var unknown, ..])
                game.Error(boost.At("affected_ids"), $"no row of {table} has the number {unknown}");
            if (category == "destination_income" && ids.Length > 1 && fares.Except(ids).ToList() is [var missing, ..])
                game.Error(boost.At("affected_ids"), $"{game.Name("destination", missing)} pays fares too");
        }
    }
}
