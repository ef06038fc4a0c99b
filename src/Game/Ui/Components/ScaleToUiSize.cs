namespace Hollowmere.Ui;

/// <summary>
/// Scales a panel to the size that the player has chosen for texts and buttons, as far as the window has room for it. The canvas that all
/// popups share follows that setting only as far as the largest popup still fits.
/// </summary>
public sealed class ScaleToUiSize : Behaviour
{
    /// <summary>The space that stays free at both sides of the panel together, and above and below it together.</summary>
    [Wire] Vector2 _margin = new(48, 108);

    /// <summary>The total width of what is beside the panel and must not be covered by it.</summary>
    [Wire] float _beside;

    /// <summary>
    /// Whether only the panel grows. Otherwise its whole popup is scaled, and laid out for a window that is smaller by the same factor.
    /// </summary>
    [Wire] bool _alone;

    Canvas? _canvas;
    UiRect? _grown;

    /// <summary>The scale that the panel would have with enough room.</summary>
    public float PreferredScale => MathF.Max(1, Canvas.PlayerSize / Root.LargestSize);

    Canvas Root => _canvas ??= GetInParents<Canvas>()!;

    protected override void EveryFrameLate()
    {
        _grown ??= _alone ? Object.Rect! : FindPopup();
        var (window, panel) = (Root.Size, Object.Rect!.Size);
        // A panel that isn't in the middle reaches further to one side.
        float width = _alone ? panel.X : panel.X + _beside + 2 * MathF.Abs(Object.Rect.AnchoredPosition.X);
        float height = MathF.Min(panel.Y, Canvas.Reference.Y - _margin.Y);  // a panel that was made higher for a tall window can shrink
        float room = MathF.Min((window.X - _margin.X) / width, (window.Y - _margin.Y) / height);
        float scale = Math.Clamp(room, 1, PreferredScale);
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
