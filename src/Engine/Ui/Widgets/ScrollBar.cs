namespace Engine;

/// <summary>
/// Lets the player drag a list by its scroll bar. The thumb follows the pointer; a press elsewhere on the track brings it there.
/// </summary>
sealed class ScrollBar : Graphic, IPointerDown, IPointerUp, IDrag
{
    const float Reach = 12;                                              // how far beside the thin track a press counts

    float _grip;

    ScrollView List => field ??= GetInParents<ScrollView>()!;

    Axis Axis => List.Vertical ? Axis.Vertical : Axis.Horizontal;

    public static void AddTo(UiRect track)
    {
        var rect = new SceneObject("Grip", track).Rect!;
        (rect.AnchorMin, rect.AnchorMax, rect.SizeDelta) = (Vector2.Zero, Vector2.One, new(2 * Reach));
        rect.Object.Add<ScrollBar>().Target = true;
    }

    public void OnPointerDown(PointerEvent e)
    {
        var thumb = List.Thumb!.Around;
        float fromMiddle = (e.Position - thumb.Center).Along(Axis);
        _grip = MathF.Abs(fromMiddle) <= thumb.Size.Along(Axis) / 2 ? fromMiddle : 0;
        List.Dragging = true;
        OnDrag(e);
    }

    public void OnPointerUp(PointerEvent e) => List.Dragging = false;

    public void OnDrag(PointerEvent e)
    {
        var track = List.Bar!.Around;
        float thumb = List.Thumb!.Around.Size.Along(Axis), way = MathF.Max(1, track.Size.Along(Axis) - thumb);
        List.SetShare(Axis, Math.Clamp(((e.Position - track.Min).Along(Axis) - _grip - thumb / 2) / way, 0, 1));
    }

    protected override void Build(UiMesh mesh) { }
}
