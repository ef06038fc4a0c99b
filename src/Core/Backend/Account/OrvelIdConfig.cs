#pragma warning disable IDE1006 // The documents write their members in lower case.

namespace Hollowmere.Backend;

/// <summary>The avatars and newsletter categories that the account screens offer.</summary>
public sealed class OrvelIdConfig
{
    public AvatarConfigData? avatar { get; set; }
    public MarketingConfigData? marketing { get; set; }
}

public sealed class AvatarConfigData
{
    public List<AvatarImageData>? images { get; set; }
    public List<AvatarColorData>? colors { get; set; }
}

public sealed class AvatarImageData
{
    public string? name { get; set; }
    public string? url { get; set; }
}

public sealed class AvatarColorData
{
    public string? name { get; set; }
    public string? value { get; set; }
}

public sealed class MarketingConfigData
{
    public List<MarketingCategoryConfigData>? categories { get; set; }
}

/// <summary>A kind of newsletter and the text key of its label.</summary>
public sealed class MarketingCategoryConfigData
{
    public string? name { get; set; }
    public string? loca { get; set; }
}

/// <summary>The games of the account hub and their rewards.</summary>
public sealed class OrvelHubConfig
{
    public List<OrvelHubProjectRewardsData>? hub { get; set; }
}

public sealed class OrvelHubProjectRewardsData
{
    public string? project { get; set; }
    public List<OrvelHubRewardData>? allows { get; set; }
}

public sealed class OrvelHubRewardData
{
    public string? name { get; set; }
    public bool allow { get; set; }
    public int priority { get; set; }
}
