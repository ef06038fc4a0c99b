using System.Runtime.InteropServices;

namespace Corvane.Common.Utils;

[Flags]
public enum FlipOptions { None = 0, Vertical = 1, Horizontal = 2, Both = 3 }

/// <summary>Mirrors a graphic about the middle of its rectangle.</summary>
public sealed class Flipper : MeshEffect
{
    [Wire] bool _horizontal, _vertical;

    public bool Horizontal => _horizontal;
    public bool Vertical => _vertical;

    public void Flip(FlipOptions flip) => Flip(flip.HasFlag(FlipOptions.Horizontal), flip.HasFlag(FlipOptions.Vertical));
    public void FlipHorizontally(bool flipped) => Flip(flipped, _vertical);
    public void FlipVertically(bool flipped) => Flip(_horizontal, flipped);

    public void Flip(bool horizontal, bool vertical)
    {
        (_horizontal, _vertical) = (horizontal, vertical);
        Redraw();
    }

    public override void Modify(List<UiVertex> vertices) => ModifyVertices(vertices);

    public void ModifyVertices(List<UiVertex> vertices)
    {
        if (!ActiveAndEnabled || Object.Rect is not { } rect) return;
        var twice = rect.Rect.Center * 2;
        foreach (ref var vertex in CollectionsMarshal.AsSpan(vertices))
        {
            if (_horizontal) vertex.Position.X = twice.X - vertex.Position.X;
            if (_vertical) vertex.Position.Y = twice.Y - vertex.Position.Y;
        }
    }
}
