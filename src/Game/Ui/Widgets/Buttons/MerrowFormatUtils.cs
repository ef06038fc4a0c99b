namespace Corvane.Common.Utils;

public static class MerrowFormatUtils
{
    /// <summary>Returns a price as it stands on a button: "Free" if it is nothing.</summary>
    public static string FormatArticle(Article article) => article.Amount < 1 ? "GUI553".Translate() : $"{article.Amount:N0}";
}
