namespace Hollowmere.Models.Player;

public sealed class PlayerSessionData
{
    public string? PlayerId { get; set; }
    public int PlayerLevel { get; set; }
    public string? PlayerName { get; set; }
    public bool IsPayer { get; set; }
    public int AvatarId { get; set; }

    /// <summary>Null without a guild.</summary>
    public string? GuildId { get; set; }

    public CompanySessionData? Company { get; set; }
}

public sealed class CompanySessionData
{
    public int Rank { get; set; }
    public int Value { get; set; }
    public List<CompanyStatSessionData> Stats { get; set; } = [];
}

public sealed class CompanyStatSessionData
{
    public string Type { get; set; } = "";
    public int Progress { get; set; }
}
