namespace Hollowmere.Ui;

/// <summary>
/// Makes a panel as large as the player wants texts and buttons, as far as the window has room: all popups together grow only as far
/// as the largest of them fits.
/// </summary>
public sealed class GrowToWish : Behaviour
{
    /// <summary>What stays free beside the panel, and above and below it.</summary>
    [Wire] Vector2 _margin = new(48, 108);

    /// <summary>It grows alone; otherwise its whole popup does, and has a smaller window for it.</summary>
    [Wire] bool _alone;

    Canvas? _canvas;
    UiRect? _grown;

    protected override void EveryFrameLate()
    {
        _canvas ??= GetInParents<Canvas>()!;
        _grown ??= _alone ? Object.Rect! : FindPopup();
        var (window, panel) = (_canvas.Size, Object.Rect!.Size);
        float height = MathF.Min(panel.Y, Canvas.Reference.Y - _margin.Y);              // what a tall window has added can go again
        float room = MathF.Min((window.X - _margin.X) / panel.X, (window.Y - _margin.Y) / height);
        float scale = Math.Clamp(room, 1, MathF.Max(1, Canvas.PlayerSize / _canvas.LargestSize));
        if (scale == _grown.LocalScale.X) return;
        _grown.LocalScale = new(scale);
        if (!_alone) _grown.SizeDelta = window * (1 / scale - 1);
    }

    UiRect FindPopup()
    {
        var at = Object.Rect!;
        while (at.Parent is UiRect above && above.Object != _canvas!.Object) at = above;
        return at;
    }
}
