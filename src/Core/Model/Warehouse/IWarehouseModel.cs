namespace Hollowmere.Models.Warehouse;

/// <summary>The player's stock. It accepts more than its capacity, so callers that have to respect that must check it first.</summary>
public interface IWarehouseModel : IReadOnlyModel
{
    /// <summary>The events whose articles the warehouse accepts.</summary>
    IReadOnlySet<int> ActiveEvents { get; }

    int Occupancy { get; }
    int Capacity { get; }
    int Level { get; }
    WarehouseLevelDefinition? LevelDefinition { get; }

    /// <summary>Whether the warehouse accepts an article. Articles of an event are lost once that has expired.</summary>
    bool Keeps(int articleId);

    int GetAmount(int articleId);

    /// <summary>How much of the article still fits.</summary>
    int GetRemainingCapacity(int articleId);

    bool IsFull();
    bool CanAdd(Article article);
    bool HasEnough(Article article);
    bool HasEnough(IEnumerable<Article> articles);
    bool HasEnoughStorageForUnload(int articleId);

    /// <summary>Returns what is missing of the required articles, with its price in gems; null if nothing is missing.</summary>
    MissingArticles? GetMissingPurchasableArticles(Article article);
    MissingArticles? GetMissingPurchasableArticles(IEnumerable<Article> articles);

    /// <summary>Appends what is missing of the required articles.</summary>
    void GetMissing(IEnumerable<Article> articles, List<Article> missing);
    Article GetMissing(Article article);

    /// <summary>Null at the highest level.</summary>
    WarehouseLevelDefinition? GetNextLevelDefinition();

    /// <summary>Returns the current capacity of a level, including boosts.</summary>
    int GetCapacity(WarehouseLevelDefinition? level);

    ArticleData? GetArticle(int articleId);

    /// <summary>Appends the stored articles that the predicate accepts; all of them without one.</summary>
    void GetArticles(List<ArticleData> result, Predicate<ArticleData>? predicate);

    /// <summary>Whether the added articles fit in after the removed ones are gone.</summary>
    bool SimulateChanges(IEnumerable<Article>? toAdd, IEnumerable<Article>? toRemove);
}
