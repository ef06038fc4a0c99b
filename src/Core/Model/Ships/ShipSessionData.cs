namespace Hollowmere.Models.Ships;

public sealed class ShipSessionData
{
    /// <summary>0 for no ship.</summary>
    public int DefinitionId { get; set; }
}
