using Corvane.Qorin.Utils;

namespace Hollowmere.Models;

public static class ArticleExtensions
{
    public static bool IsFree(this Article article) => article.Amount == 0 || article.Id == Articles.Free;
    public static bool IsOrvelId(this Article article) => article.Id == Articles.OrvelId;

    public static bool IsOrvelCoins(this Article article) => article.Id == Articles.OrvelCoins;
    public static bool IsVideo(this Article article) => article.Id == Articles.VideoReward;

    /// <summary>Whether this is an actual amount of an article, not a marker for another way to pay.</summary>
    public static bool IsArticle(this Article article) =>
        article.Amount != 0 && article.Id is not (Articles.OrvelId or Articles.VideoReward or Articles.Free);

    /// <summary>Returns the amount and the article's icon for a text, always on one line.</summary>
    public static string WithIcon(this Article article, IDefinitions definitions) =>
        $"{article.Amount:N0} {definitions.Get<ArticleDefinition>(article.Id).SpriteId.ToSpriteTag()}".NoBreak();

    public static bool IsLocked(this Article article, IGameModelContext context, out int levelRequirement)
    {
        levelRequirement = context.Definitions.Find<ArticleDefinition>(article.Id)?.LevelFrom ?? 0;
        return levelRequirement > 0 && context.GetReadOnly<IPlayerModel>().Level < levelRequirement;
    }

    /// <summary>Returns the part of a price that is paid from stock if gems pay for the missing articles.</summary>
    public static List<Article> CalculateRemainingArticles(List<Article>? missingArticles, IReadOnlyList<Article> requiredArticles)
    {
        var remaining = new List<Article>(requiredArticles.Count);
        foreach (var required in requiredArticles)
        {
            var missing = missingArticles?.Find(article => article.Id == required.Id).Amount ?? 0;
            remaining.Add(required.WithAmount(required.Amount - missing));
        }

        return remaining;
    }
}
