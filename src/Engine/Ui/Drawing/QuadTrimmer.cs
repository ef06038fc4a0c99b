namespace Engine;

/// <summary>Cuts upright quads, which most are, without making more of them.</summary>
static class QuadTrimmer
{
    /// <summary>Clips a quad. Returns false for a rotated or mirrored one, which it can't clip.</summary>
    public static bool Trim(Span<UiVertex> quad, Rect window)
    {
        var (low, high) = (quad[0].Position, quad[2].Position);
        if (quad[1].Position.X != low.X || quad[3].Position.Y != low.Y || quad[1].Position.Y != high.Y || quad[3].Position.X != high.X)
            return false;
        if (high.X <= low.X || high.Y <= low.Y) return false;
        Between(ref quad[0], ref quad[3], (window.X - low.X) / (high.X - low.X), (window.Max.X - low.X) / (high.X - low.X));
        Between(ref quad[1], ref quad[2], (window.X - low.X) / (high.X - low.X), (window.Max.X - low.X) / (high.X - low.X));
        Between(ref quad[0], ref quad[1], (window.Y - low.Y) / (high.Y - low.Y), (window.Max.Y - low.Y) / (high.Y - low.Y));
        Between(ref quad[3], ref quad[2], (window.Y - low.Y) / (high.Y - low.Y), (window.Max.Y - low.Y) / (high.Y - low.Y));
        return true;
    }

    /// <summary>Moves the ends of a side inwards, to shares of its length.</summary>
    static void Between(ref UiVertex a, ref UiVertex b, float from, float to)
    {
        if (from <= 0 && to >= 1) return;
        var (first, last) = (a, b);
        if (from > 0) a = Polygon.Between(first, last, from);
        if (to < 1) b = Polygon.Between(first, last, to);
    }
}
