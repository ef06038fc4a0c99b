namespace Hollowmere.Models;

/// <summary>The colours in which amounts of the two main currencies are written.</summary>
public static class ArticleColor
{
    public static readonly Color Gold = new(245 / 255f, 237 / 255f, 0f, 1f);
    public static readonly Color Gems = new(96 / 255f, 1f, 93 / 255f, 1f);

    public static Color GetColor(int articleId) => articleId switch
    {
        Articles.Gold => Gold,
        Articles.Gems => Gems,
        _ => new Color(1f, 1f, 1f, 1f),
    };
}
