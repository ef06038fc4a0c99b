namespace Hollowmere.Models.Factories;

public interface IFactoryModel : IReadOnlyModel
{
    int Count { get; }

    /// <summary>When a product may again be finished for a video.</summary>
    DateTime NextVideoSpeedUpAt { get; }

    /// <summary>Returns the materials of the order at this index, or null if there is none.</summary>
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

    /// <summary>
    /// Returns when every working factory will have finished its next product, or <see cref="DateTime.MinValue"/> if none is working.
    /// </summary>
    DateTime GetEarliestFinishTime(DateTime gameTime);

    /// <summary>Returns when all orders of all factories will be finished, or <see cref="DateTime.MinValue"/> if there are none.</summary>
    DateTime GetLastProductFinishedTime();

    /// <summary>The factory that makes the article.</summary>
    FactoryDefinition? GetByArticleId(int articleId);
}
