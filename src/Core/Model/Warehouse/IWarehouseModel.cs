namespace Hollowmere.Models.Warehouse;

/// <summary>The player's stock. It takes whatever is added: whoever must respect its capacity asks first.</summary>
public interface IWarehouseModel : IReadOnlyModel
{
    /// <summary>The events whose articles count.</summary>
    IReadOnlySet<int> ActiveEvents { get; }

    int Occupancy { get; }
    int Capacity { get; }
    int Level { get; }
    WarehouseLevelDefinition? LevelDefinition { get; }

    /// <summary>What belongs to an event is lost once that has expired.</summary>
    bool Keeps(int articleId);

    int GetAmount(int articleId);

    /// <summary>How much of the article still fits.</summary>
    int GetRemainingCapacity(int articleId);

    bool IsFull();
    bool CanAdd(Article article);
    bool HasEnough(Article article);
    bool HasEnough(IEnumerable<Article> articles);
    bool HasEnoughStorageForUnload(int articleId);

    /// <summary>What of the required articles is lacking, with its price in gems; null when nothing is.</summary>
    MissingArticles? GetMissingPurchasableArticles(Article article);
    MissingArticles? GetMissingPurchasableArticles(IEnumerable<Article> articles);

    /// <summary>Appends what of the required articles is lacking.</summary>
    void GetMissing(IEnumerable<Article> articles, List<Article> missing);
    Article GetMissing(Article article);

    /// <summary>Null at the highest level.</summary>
    WarehouseLevelDefinition? GetNextLevelDefinition();

    /// <summary>The room that a level has now, boosts included.</summary>
    int GetCapacity(WarehouseLevelDefinition? level);

    ArticleData? GetArticle(int articleId);

    /// <summary>Appends the stored articles that the predicate accepts; all of them without one.</summary>
    void GetArticles(List<ArticleData> result, Predicate<ArticleData>? predicate);

    /// <summary>Whether the additions fit once the removals are made.</summary>
    bool SimulateChanges(IEnumerable<Article>? toAdd, IEnumerable<Article>? toRemove);
}
