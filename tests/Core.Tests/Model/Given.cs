/*
 * Builds the name and data pairs from which a TestGame is made: the player at a level, and a
 * warehouse with articles, at level 1 unless the caller gives another.
 */
namespace Hollowmere.CoreTests.Model;

/// <summary>Initial data that many tests start from.</summary>
static class Given
{
    public static (string, object) Level(int level) => ("player", new PlayerSessionData { PlayerLevel = level });

    public static (string, object) Stock(params (int Id, int Amount)[] articles) => Stock(1, articles);

    public static (string, object) Stock(int warehouseLevel, params (int Id, int Amount)[] articles) =>
        ("warehouse", new WarehouseSessionData
        {
            Level = warehouseLevel, Articles = [.. articles.Select(article => new Article(article.Id, article.Amount))]
        });
}
