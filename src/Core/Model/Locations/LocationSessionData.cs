namespace Hollowmere.Models.Locations;

public sealed class LocationsSessionData
{
    public List<SkinData>? Skins { get; set; }
}

/// <summary>The look that the player chose for a place.</summary>
public sealed class SkinData
{
    public int LocationId { get; set; }
    public int SkinId { get; set; }
}
