using System.Numerics;
using Utils.Layout.VirtualLayout;

namespace Hollowmere.Ui;

public static class UiUtils
{
    /// <summary>The corners of the box around the origin and all of these.</summary>
    public static (Vector2 Min, Vector2 Max) GetPositionExtremes(IEnumerable<Vector3> positions)
    {
        Vector2 min = default, max = default;
        foreach (var position in positions) (min, max) = (Vector2.Min(min, position.AsVector2()), Vector2.Max(max, position.AsVector2()));
        return (min, max);
    }

    /// <summary>In place of all that listened before.</summary>
    public static void SetOnScrollListener<TData>(this DynamicVirtualLayout<TData> layout, Action<Vector2> onChanged)
    {
        layout.ScrollRect.Changed.Clear();
        layout.ScrollRect.Changed.Add(onChanged);
    }
}
