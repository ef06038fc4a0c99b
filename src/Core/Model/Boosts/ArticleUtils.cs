namespace Hollowmere.Models.Boosts;

/// <summary>How boosts change the amounts of articles that the player gets.</summary>
public static class ArticleUtils
{
    public static decimal GetMultiplier(IGameModelContext context, int articleId) =>
        GetMultiplier(context, context.Definitions.Get<ArticleDefinition>(articleId));

    /// <summary>
    /// Returns the factor for amounts of the article; 1 without boosts. The boosts of the article and those of its category add up.
    /// </summary>
    public static decimal GetMultiplier(IGameModelContext context, ArticleDefinition definition)
    {
        var boosts = context.GetReadOnly<IBoostModel>();
        var time = context.ServerTime;
        return -1
            + boosts.GetMultiplier(BoostCategory.Article, definition.Id, time)
            + boosts.GetMultiplier(BoostCategory.ArticleCategory, definition.Category, time);
    }

    public static bool IsBoosted(IGameModelContext context, int articleId) =>
        IsBoosted(context, context.Definitions.Get<ArticleDefinition>(articleId));

    public static bool IsBoosted(IGameModelContext context, ArticleDefinition definition)
    {
        var boosts = context.GetReadOnly<IBoostModel>();
        var time = context.ServerTime;
        return boosts.IsBoosted(BoostCategory.Article, definition.Id, time)
            || boosts.IsBoosted(BoostCategory.ArticleCategory, definition.Category, time);
    }
}
