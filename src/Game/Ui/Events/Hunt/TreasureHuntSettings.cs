namespace Hollowmere.Ui;

/// <summary>The colours of the spots on a hunt's map, and of the ways between them.</summary>
[Wire]
public sealed class TreasureHuntSettings : DataAsset
{
    /// <summary>For spots that are still ahead.</summary>
    public Color NormalSpotColor { get; private set; }
    public Color VisitedSpotColor { get; private set; }

    /// <summary>For spots that the hunt has passed by.</summary>
    public Color UnusedSpotColor { get; private set; }

    /// <summary>For the ways that the player can take next.</summary>
    public Color SelectionLineColor { get; private set; }
    public Color NormalLineColor { get; private set; }
    public Color VisitedLineColor { get; private set; }
    public Color UnusedLineColor { get; private set; }
}
