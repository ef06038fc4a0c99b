namespace Hollowmere.Ui;

/// <summary>Makes an object inside a panel cover the whole window, for example to take the clicks beside the panel.</summary>
public sealed class StretchToScreenBehaviour : Behaviour
{
    /// <summary>Follows the panel, which may move, and the window, whose size may change.</summary>
    protected override void EveryFrameLate()
    {
        if (GetInParents<Canvas>()?.Object.Rect is not { } canvas) return;
        var (rect, parent) = (Object.Rect!, (UiRect)Transform.Parent!);
        Span<Vector3> corners = stackalloc Vector3[4];
        canvas.GetCorners(corners);
        Vector2 from = parent.ToLocal(corners[0]).AsVector2(), to = parent.ToLocal(corners[2]).AsVector2();
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (parent.Pivot, parent.Pivot, new(0.5f));
        (rect.SizeDelta, rect.AnchoredPosition) = (to - from, (from + to) / 2);
    }
}
