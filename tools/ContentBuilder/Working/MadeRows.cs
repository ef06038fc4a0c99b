using ContentBuilder.Reading;

namespace ContentBuilder.Working;

/// <summary>Adds the rows of long regular tables, which follow from curves.csv. The cells in a table's own file take precedence.</summary>
sealed class MadeRows(Tables tables, Economy economy, Curves curves)
{
    static readonly Place Origin = new(Curves.File);
    static readonly int[] Rarities = [1, 2, 3, 4];

    public void Add()
    {
        Add("train_level", ["train_level"], Enumerable.Range(1, TopTrainLevel(4)).Select(TrainLevel));
        Add("train_upgrade", ["level", "region", "train_rarity"],
            from region in economy.Regions
            from rarity in Rarities
            from level in Enumerable.Range(1, TopTrainLevel(rarity))
            select Upgrade(region, rarity, level));
        Add("player_level", ["level"], Enumerable.Range(1, economy.TopLevel).Select(PlayerLevel));
        Add("warehouse_level", ["level"], Enumerable.Range(1, (int)curves["warehouse_levels"]).Select(Warehouse));
        Add("destination_level", ["destination_id", "level"],
            from first in tables["destination_level"].ToList() from level in new[] { 2, 3 } select Destination(first, level));
        Add("city_loop_population_income", ["building_level"],
            Enumerable.Range(1, 20).Select(level => New(("building_level", level), ("population", (int)curves["house_people"] * level))));
        Add("city_loop_building_visual_upgrade", ["building_id", "level"],
            from building in tables["city_loop_building"]
            from level in Enumerable.Range(1, building.Int("max_level"))
            select House(building, level));
    }

    void Add(string table, string[] key, IEnumerable<WrittenRow> made)
    {
        int[] KeyOf(WrittenRow row) => [.. key.Select(column => tables.Int(table, column, row))];
        var rows = new SortedDictionary<int[], WrittenRow>(Comparer<int[]>.Create((a, b) => a.AsSpan().SequenceCompareTo(b)));
        foreach (var row in made) rows[KeyOf(row)] = row;
        foreach (var written in tables[table])
        {
            int[] place = KeyOf(written);
            rows[place] = rows.TryGetValue(place, out var row) ? written.Over(row) : written;
        }
        tables.Rows[table] = [.. rows.Values];
    }

    static WrittenRow New(params ReadOnlySpan<(string Column, object Value)> cells) => new WrittenRow(Origin, []).With(cells);

    static int TopTrainLevel(int rarity) => 10 + 5 * rarity;

    WrittenRow TrainLevel(int level) => New(("train_level", level), ("power", string.Join(';', Rarities.Select(rarity =>
        Math.Round(curves["power_base", rarity] * (curves["power_step"] - 1 + level) / curves["power_step"])))));

    WrittenRow Upgrade(int region, int rarity, int level)
    {
        double gold = curves["upgrade_gold"] / 10 * Math.Pow(level, curves["upgrade_exponent"]) * curves["upgrade_rarity", rarity];
        var parts = Rarities.Select(other =>
            other != rarity ? 0 : (int)(level > 1 ? curves["upgrade_parts"] * level : curves["train_parts"]));
        return New(("level", level), ("region", region), ("train_rarity", rarity), ("content_category", 1),
            ("train_parts", string.Join(';', parts)), ("gold", level > 1 ? 10 * (int)Math.Round(gold) * economy.GoldIn(region) : 0));
    }

    WrittenRow PlayerLevel(int level)
    {
        int gold = (int)(curves["level_gold"] * level * economy.GoldIn(economy.Home(level)));
        string box = level % (int)curves["level_box"] == 0 ? "; box @level_box" : "";
        return New(
            ("level", level), ("xp", (int)Math.Ceiling(curves["xp_factor", economy.Home(level)] * Math.Pow(level, curves["xp_exponent"]))),
            ("rewards", level > 1 ? $"gold {gold}; gems {curves["level_gems"]}{box}" : ""));
    }

    WrittenRow Warehouse(int level)
    {
        int room = 50 * (int)Math.Ceiling(curves["warehouse_base"] / 50 * Math.Pow(curves["warehouse_growth"], level - 1));
        double people = Math.Round(curves["warehouse_people"] * Math.Pow(level, 1.5));
        return New(("level", level), ("capacity", room), ("upgrade_article_ids", $"{Articles.CityPlans};{Articles.Population}"),
            ("upgrade_article_amounts", $"{(int)curves["warehouse_plans"] * level};{people}"), ("visual", Math.Min(3, 1 + level / 5)));
    }

    WrittenRow Destination(WrittenRow first, int level)
    {
        int from = Math.Min(economy.TopLevel, first.Int("level_from") + (int)curves["stop_level", level]);
        double gold = curves["stop_gold"] * from * (level - 1) * (level - 1) * economy.GoldIn(RegionOf(first));
        return first.With(("level", level), ("level_from", from), ("price", $"gold {(int)gold}"),
            ("travel_duration", Math.Round(first.Int("travel_duration") * curves["stop_time", level])),
            ("multiplier", Math.Max(level, Math.Round(first.Int("multiplier") * curves["stop_income", level]))));
    }

    int RegionOf(WrittenRow stop)
    {
        int id = tables.Int("destination_level", "destination_id", stop);
        return tables["destination"].Find(row => row.Int("id") == id) is { } destination
            ? tables.Int("destination", "region_id", destination)
            : 0;
    }

    WrittenRow House(WrittenRow building, int level) => New(("building_id", building.Int("id")), ("level", level),
        ("visual", curves.List("house_stage").Count(stage => level >= stage)));
}
