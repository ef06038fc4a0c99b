using System.Numerics;

namespace Engine;

/// <summary>A rectangle tied to that of its parent; sizes are canvas units, only Position is in window pixels.</summary>
public sealed class UiRect : Transform
{
    [Wire]
    public Vector2 AnchorMin { get; set; } = new(0.5f);
    [Wire]
    public Vector2 AnchorMax { get; set; } = new(0.5f);
    [Wire]
    public Vector2 Pivot { get; set; } = new(0.5f);
    [Wire]
    public Vector2 AnchoredPosition { get; set; }
    [Wire]
    public Vector2 SizeDelta { get; set; }
}
