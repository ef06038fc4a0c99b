/*
 * Describes the account shared across games and the request that updates it. The profile arrives
 * inside Profile, is edited in place, and goes back whole in UpdateOrvelIdRequestData together
 * with the token.
 */
namespace Hollowmere.Backend;

/// <summary>The player's account across games.</summary>
public sealed class OrvelIdProfile
{
    public string? Username { get; set; }

    [Obsolete("Use AvatarUrl instead!")]
    public string? Avatar { get; set; }

    [Obsolete("Use AvatarUrl instead!")]
    public AvatarData? AvatarData { get; set; }

    public string? AvatarUrl { get; set; }
    public bool HasAllowedMarketing { get; set; }
    public int Version { get; set; }
    /// <summary>
    /// May be null, which OrvelIdApi.EnableMarketing treats as an empty list. Each category has its
    /// own flag besides the general HasAllowedMarketing.
    /// </summary>
    public List<MarketingCategoryData>? MarketingCategories { get; set; }
}

public sealed class AvatarData
{
    public AvatarData() { }

    public AvatarData(string id, string color) => (Id, Color) = (id, color);

    public string? Id { get; set; }
    public string? Color { get; set; }
}

public sealed class MarketingCategoryData
{
    /// <summary>
    /// Lets the JSON parser create the object empty and then set its members.
    /// </summary>
    public MarketingCategoryData() { }

    public MarketingCategoryData(string name) => Name = name;

    public string? Name { get; set; }
    public bool Allowed { get; set; }
}

public sealed class UpdateOrvelIdRequestData
{
    public string? RememberMeToken { get; set; }
    public OrvelIdProfile? OrvelIdProfile { get; set; }
}
