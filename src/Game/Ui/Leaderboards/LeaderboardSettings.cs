namespace Hollowmere.Ui;

/// <summary>The colours and pictures of a board's rows.</summary>
[Wire]
public sealed class LeaderboardSettings : DataAsset
{
    public Color BackgroundColor { get; private set; }

    /// <summary>For the player's own row.</summary>
    public Color LocalBackgroundColor { get; private set; }

    /// <summary>For the rows that fill up a short board.</summary>
    public Color EmptyBackgroundColor { get; private set; }
    public Color TextColor { get; private set; }
    public Color LocalTextColor { get; private set; }

    /// <summary>The sign of the line below the guilds that move up. Above those that move down, it is turned over.</summary>
    public Sprite SeparatorSprite { get; private set; } = null!;

    /// <summary>The medals of the first places.</summary>
    public List<Sprite> RankPositionSprites { get; private set; } = [];
    public Color PromoteColor { get; private set; }
    public Color PromoteBackgroundColor { get; private set; }
    public Color DemoteColor { get; private set; }
    public Color DemoteBackgroundColor { get; private set; }
}
