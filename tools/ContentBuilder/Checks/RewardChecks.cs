/*
 * Goes through every column of every table in the schema and looks up the rows that its reward and
 * price cells name. The Json kind in the column's rule decides how Named reads a cell; kinds of
 * item without a table are not looked up.
 */
using ContentBuilder.Working;

namespace ContentBuilder.Checks;

/// <summary>Checks that everything in rewards and prices exists, also where they were written as JSON.</summary>
static class RewardChecks
{
    public static void NameRows(GameContent game)
    {
        foreach (var table in game.Written.Layout.Values)
            foreach (var column in table.Columns)
                foreach (var row in game[table.Name])
                    foreach (var (kind, id) in Named(row, column.Name, column.Rule.Json))
                        if (Array.Find(Item.Kinds, known => known.Kind == kind) is { Table: { } other } && game.Find(other, id) == null)
                            game.Error(row.At(column.Name), $"{column.Name}: no row of {other} has the id {id}");
    }

    /// <summary>
    /// Prices carry only article ids, so Item.Article is added as their kind to let NameRows treat
    /// them like reward items.
    /// </summary>
    static IEnumerable<(int Kind, int Id)> Named(Row row, string column, string json) => json switch
    {
        "Reward" => GameContent.Items(row, column).Select(item => (item.Id, item.Value)),
        "Article" or "[Article]" => GameContent.Price(row, column).Select(amount => (Item.Article, amount.Id)),
        _ => [],
    };
}
