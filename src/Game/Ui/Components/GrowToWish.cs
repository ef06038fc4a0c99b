namespace Hollowmere.Ui;

/// <summary>
/// Makes a panel as large as the player wants texts and buttons, as far as the window has room: all popups together grow only as far
/// as the largest of them fits.
/// </summary>
public sealed class GrowToWish : Behaviour
{
    /// <summary>What stays free beside the panel, and above and below it.</summary>
    [Wire] Vector2 _margin = new(48, 108);

    /// <summary>What stands beside the panel and must not lie under it, together as wide.</summary>
    [Wire] float _beside;

    /// <summary>It grows alone; otherwise its whole popup does, and has a smaller window for it.</summary>
    [Wire] bool _alone;

    Canvas? _canvas;
    UiRect? _grown;

    /// <summary>So large it would be with room enough.</summary>
    public float Wish => MathF.Max(1, Canvas.PlayerSize / Root.LargestSize);

    Canvas Root => _canvas ??= GetInParents<Canvas>()!;

    protected override void EveryFrameLate()
    {
        _grown ??= _alone ? Object.Rect! : FindPopup();
        var (window, panel) = (Root.Size, Object.Rect!.Size);
        float width = _alone ? panel.X : panel.X + _beside + 2 * MathF.Abs(Object.Rect.AnchoredPosition.X);     // it may have stepped aside
        float height = MathF.Min(panel.Y, Canvas.Reference.Y - _margin.Y);              // what a tall window has added can go again
        float room = MathF.Min((window.X - _margin.X) / width, (window.Y - _margin.Y) / height);
        float scale = Math.Clamp(room, 1, Wish);
        if (scale != _grown.LocalScale.X) _grown.LocalScale = new(scale);
        var smaller = window * (1 / scale - 1);
        if (!_alone && smaller != _grown.SizeDelta) _grown.SizeDelta = smaller;
    }

    UiRect FindPopup()
    {
        var at = Object.Rect!;
        while (at.Parent is UiRect above && above.Object != Root.Object) at = above;
        return at;
    }
}
