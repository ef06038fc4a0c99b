namespace Hollowmere.Ui;

/// <summary>Something that boosts can improve.</summary>
/// <param name="Category">One of <see cref="BoostCategory"/>.</param>
/// <param name="Ids">What a boost has to affect. Without ids, every boost of the category counts.</param>
public readonly record struct BoostTarget(string Category, params int[] Ids)
{
    public BoostTarget(string category, IEnumerable<int> ids) : this(category, [.. ids]) { }

    public static implicit operator BoostTarget(string category) => new(category);
}

/// <summary>Shows for a while which boosts improve what a popup shows.</summary>
public delegate void ShowBoostIndicator(params BoostTarget[] targets);

public delegate void HideBoostIndicator();

public static class BoostTargets
{
    public static BoostTarget TrainPower => BoostCategory.TrainPower;
    public static BoostTarget TrainPowerEra => BoostCategory.TrainPowerEra;
    public static BoostTarget TrainPowerSpecific => BoostCategory.TrainPowerSpecific;
    public static BoostTarget TrainPowerContentCategory => BoostCategory.TrainPowerContentCategory;
    public static BoostTarget JobDuration => BoostCategory.JobDuration;

    /// <summary>
    /// Returns the boost that skips videos, for popups that have no other use for it. There is none while the game shows no videos.
    /// </summary>
    public static BoostTarget[] SkippedVideos(PresentationContext context) => context.Ads.ShowsVideos ? [BoostCategory.SkipAd] : [];

    public static BoostTarget Article(int articleId) => new(BoostCategory.Article, articleId);
    public static BoostTarget Articles(IEnumerable<int> articleIds) => new(BoostCategory.Article, articleIds);
    public static BoostTarget ArticleCategory(int articleCategory) => new(BoostCategory.ArticleCategory, articleCategory);
    public static BoostTarget ArticleCategories(IEnumerable<int> articleCategories) =>
        new(BoostCategory.ArticleCategory, articleCategories);

    public static BoostTarget ArticleCategoriesFromArticles(IDefinitions definitions, IEnumerable<int> articleIds) =>
        ArticleCategories(articleIds.Select(id => definitions.Get<ArticleDefinition>(id).Category).Distinct());
}
