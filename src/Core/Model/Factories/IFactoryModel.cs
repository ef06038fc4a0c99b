namespace Hollowmere.Models.Factories;

public interface IFactoryModel : IReadOnlyModel
{
    int Count { get; }

    /// <summary>When a product may again be finished for a video.</summary>
    DateTime NextVideoSpeedUpAt { get; }

    /// <summary>What the order at this place has used up; null when there is none.</summary>
    IReadOnlyList<Article>? GetArticlesFromProduct(int factoryId, int productIndex);

    /// <summary>Null for a factory that the player does not own.</summary>
    FactoryData? GetFactory(int factoryId);

    IReadOnlyList<FactoryData> GetFactories();

    /// <summary>What the factory's next slot costs.</summary>
    Article GetSlotPrice(int factoryId);

    /// <summary>The factory to acquire next; null when the player has them all.</summary>
    FactoryDefinition? GetNextFactory();

    /// <summary>The order at this place if it is finished.</summary>
    ProductOrder? GetFinishedProduct(int factoryId, int productIndex, DateTime time);

    /// <summary>When every factory at work has its next product; the smallest date when none is at work.</summary>
    DateTime GetEarliestFinishTime(DateTime gameTime);

    /// <summary>When all factories stand still; the smallest date when none has an order.</summary>
    DateTime GetLastProductFinishedTime();

    /// <summary>The factory that makes the article.</summary>
    FactoryDefinition? GetByArticleId(int articleId);
}
