namespace Hollowmere.Ui;

/// <summary>A bubble that points at something and explains it.</summary>
public sealed class Tooltip : Behaviour
{
    [Wire] Text _titleText = null!;
    [Wire] Text _descriptionText = null!;
    [Wire] UiRect _arrowHolder = null!;
    [Wire] CanvasGroup _canvasGroup = null!;

    public bool IsShown => _canvasGroup.Alpha > 0;

    UiRect Body => Object.Rect!;

    public void Init(string title, string description)
    {
        _titleText.ShowIfNotEmpty(title);
        _descriptionText.ShowIfNotEmpty(description);
    }

    /// <summary>Places the tooltip. It is shifted away from the window's edges, while its arrow keeps pointing at the position.</summary>
    /// <param name="position">What the tooltip points at, in window pixels.</param>
    /// <param name="isBottomHalf">Whether the tooltip is above the position, not below it.</param>
    public void SetPosition(Vector3 position, bool isBottomHalf)
    {
        Body.Position = position;
        Body.Pivot = new(Math.Clamp(position.X / MathF.Max(1, Device.Size.X), 0, 1), isBottomHalf ? 0 : 1);
        _arrowHolder.AnchoredPosition = _arrowHolder.AnchoredPosition with { X = Body.Rect.Width * (Body.Pivot.X - 0.5f) };
    }

    public void Show() => _canvasGroup.Alpha = 1;
    public void Hide() => _canvasGroup.Alpha = 0;
}

/// <summary>Shows a tooltip when its object is clicked.</summary>
public sealed class TooltipTarget : OrvelKestraBehavior<PresentationContext>, IPointerClick
{
    [Wire] UiRect? _target;

    string? _titleLocaKey, _descriptionLocaKey;

    /// <summary>
    /// Sets the texts: keys, or the texts themselves after a dollar sign. Without any, a click goes to what the object stands on.
    /// </summary>
    public void Init(string? titleLoca, string? descriptionLoca)
    {
        (_titleLocaKey, _descriptionLocaKey) = (titleLoca, descriptionLoca);
        Enabled = !string.IsNullOrEmpty(titleLoca) || !string.IsNullOrEmpty(descriptionLoca);
    }

    public void Clear() => Init(null, null);

    public void OnPointerClick(PointerEvent e)
    {
        if (string.IsNullOrEmpty(_titleLocaKey) && string.IsNullOrEmpty(_descriptionLocaKey)) return;
        var target = _target ?? Object.Rect!;
        var top = target.ToWorld(new(target.Rect.Center.X, target.Rect.Max.Y, 0));
        Context.ShowTooltip(top, Translate(_titleLocaKey), Translate(_descriptionLocaKey));
    }

    string Translate(string? key) => Context.ParseOrTranslate(key) ?? "";
}
