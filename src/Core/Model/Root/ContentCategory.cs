namespace Hollowmere.Models;

/// <summary>The kinds of content that the code treats apart.</summary>
public static class ContentCategory
{
    /// <summary>Stands for every category when a category is asked for.</summary>
    public const int Any = 0;

    /// <summary>The main game.</summary>
    public const int Regular = 1;

    public const int Event = 2;
    public const int Guild = 3;
    public const int Prestige = 4;
    public const int Station = 5;
}
