using System.Globalization;
using ContentBuilder.Reading;
using ContentBuilder.Working;

namespace ContentBuilder.Checks;

/// <summary>The finished rows, with queries that several checks need.</summary>
sealed class GameContent(
    string root, Tables tables, Dictionary<string, List<Row>> rows, Economy economy, Texts texts, Art art, Report report)
{
    readonly Dictionary<string, Dictionary<int, Row>> _byNumber = [];

    public string Root => root;
    public Tables Written => tables;
    public Economy Economy => economy;
    public Texts Texts => texts;
    public Art Art => art;
    public Report Report => report;

    public List<Row> this[string table] => rows[table];

    public void Error(Place place, string sentence) => report.Error(place, sentence);

    /// <summary>Returns the place for a mistake that is in no row, since a row is missing.</summary>
    public static Place FileOf(string table) => new($"content/tables/{table}.csv");

    /// <summary>Returns the row with a number in the first column of its table's key.</summary>
    public Row? Find(string table, int id)
    {
        if (!_byNumber.TryGetValue(table, out var known))
            _byNumber[table] = known = rows[table].GroupBy(row => row.Int(row.Table.Key[0]))
                .ToDictionary(same => same.Key, same => same.First());
        return known.GetValueOrDefault(id);
    }

    /// <summary>Returns a row's English name.</summary>
    public string Name(string table, int id) =>
        Find(table, id) is { } row && texts.English.TryGetValue(row.Text("name_loca_key"), out var text) ? text["text"] : $"{table} {id}";

    public string Good(int article) => Name("article", article);

    /// <summary>Returns the player level from which an unlock can be had. Content without an unlock is there from the start.</summary>
    public int OpensAt(int unlock) => unlock == 0 ? 1 : Find("server_unlock", unlock)?.Int("level_from") ?? 1;

    /// <summary>Whether an article is a raw good or a product, which take room in the warehouse.</summary>
    public bool IsGood(int article) => Find("article", article)?.Int("type_id") > 1;

    /// <summary>Returns the power of a train at a level, or at its highest level if it has fewer.</summary>
    public int PowerOf(Row train, int level) =>
        Find("train_level", Math.Min(level, train.Int("max_level")))?.Ints("power").ElementAtOrDefault(train.Int("rarity_id") - 1) ?? 0;

    /// <summary>Returns the room for goods that a player of a level should own.</summary>
    public int RoomAt(int level) => Find("warehouse_level", 1 + level / 3)?.Int("capacity") ?? int.MaxValue;

    public static IReadOnlyList<Item> Items(Row row, string column) =>
        row.Text(column) == "" ? [] : JsonText.Read<Reward>(row.Text(column)).Items;

    public static IEnumerable<Amount> Articles(Row row, string column) =>
        Items(row, column).Where(item => item.Id == Item.Article).Select(Amount.Of);

    /// <summary>Returns the articles of a price: one, several or none.</summary>
    public static Amount[] Price(Row row, string column) => row.Text(column) switch
    {
        "" => [],
        ['[', ..] several => JsonText.Read<Amount[]>(several),
        var one => [JsonText.Read<Amount>(one)],
    };

    public static Requirement[] Requirements(Row row, string column = "requirements") =>
        row.Text(column) == "" ? [] : JsonText.Read<Requirement[]>(row.Text(column));

    public static string Show(double number) => number.ToString("0.##", CultureInfo.InvariantCulture);
}
