using ContentBuilder.Reading;

namespace ContentBuilder.Working;

/// <summary>One order of a factory from a player level on.</summary>
sealed record Recipe(int LevelFrom, int Units, int Seconds, (int Good, int Amount)[] Inputs);

/// <summary>Where goods come from: a destination brings raw ones, a factory makes products.</summary>
sealed class Goods
{
    readonly Economy _economy;
    readonly Dictionary<int, (int Seconds, int Times)> _trips = [];
    readonly Dictionary<int, List<Recipe>> _recipes = [];
    readonly Dictionary<int, double> _points = [];

    public Goods(Tables tables, Economy economy)
    {
        _economy = economy;
        var stops = new Dictionary<int, (int, int)>();
        foreach (var row in tables["destination_level"])
            stops[tables.Int("destination_level", "destination_id", row)] = (row.Int("travel_duration"), row.Int("multiplier"));
        foreach (var row in tables["destination"])
            if (stops.TryGetValue(row.Int("id"), out var stop))
                _trips.TryAdd(tables.Int("destination", "article_id", row), stop);
        foreach (var row in tables["product_level"])
            Read(tables, row);
    }

    void Read(Tables tables, WrittenRow row)
    {
        var goods = row["article_ids"].Split(';').Select(good => tables.Id("article", good, row.At("article_ids")));
        var amounts = row["article_amounts"].Split(';').Select(amount => int.TryParse(amount, out int number) ? number : 0);
        int product = tables.Int("product_level", "article_id", row);
        if (!_recipes.TryGetValue(product, out var recipes)) _recipes[product] = recipes = [];
        recipes.Add(new(row.Int("level_from"), row.Int("article_amount"), row.Int("craft_time"), [.. goods.Zip(amounts)]));
    }

    public bool IsMade(int good) => _recipes.ContainsKey(good);

    /// <summary>Returns how many seconds the trip for a raw good takes, and how many units it brings for each unit of power.</summary>
    public (int Seconds, int Times) Trip(int good) => _trips.GetValueOrDefault(good, (60, 1));

    /// <summary>Returns the order that a player of a level gives; before the good opens, the first one.</summary>
    public Recipe Recipe(int good, int level) =>
        _recipes[good].Where(recipe => recipe.LevelFrom <= level).MaxBy(recipe => recipe.LevelFrom) ?? _recipes[good][0];

    /// <summary>Returns what a unit is worth: its trip, or its inputs and the time in the works.</summary>
    public double Points(int good)
    {
        if (_points.TryGetValue(good, out double points)) return points;
        _points[good] = 0;                                                // otherwise a product that needs itself would be an endless loop
        return _points[good] = IsMade(good) ? PointsOf(_recipes[good][0]) : _economy.Worth(Trip(good).Seconds) / Trip(good).Times;
    }

    double PointsOf(Recipe recipe) =>
        (recipe.Inputs.Sum(input => input.Amount * Points(input.Good)) + 4 * _economy.Worth(recipe.Seconds)) / recipe.Units;
}
