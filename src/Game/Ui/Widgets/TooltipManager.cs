namespace Hollowmere.Ui;

/// <summary>Shows one tooltip at a time, for a moment or until a popup opens or closes.</summary>
public sealed class TooltipManager : ManagerBase<TooltipManagerBehaviour>
{
    public override void Init()
    {
        RegisterEvent<PopupEvents.OnPopupOpened>(_ => Hide());
        RegisterEvent<PopupEvents.OnPopupClosed>(_ => Hide());
    }

    /// <param name="position">What it points at, in window pixels.</param>
    /// <param name="title">May be empty.</param>
    /// <param name="description">May be empty.</param>
    public void Show(Vector3 position, string title, string description) => ActiveBehaviour?.Show(position, title, description);

    /// <summary>Shows a hint until <see cref="Hide"/> is called.</summary>
    /// <param name="bounds">The area of what the hint explains and must not cover, in window pixels.</param>
    /// <param name="text">A word or two.</param>
    public void ShowHint(Rect bounds, string text) => ActiveBehaviour?.ShowHint(bounds, text);

    public void Hide() => ActiveBehaviour?.Hide();

    /// <summary>Hides the tooltip that the player has opened. Returns false if there is none.</summary>
    public bool Close() => ActiveBehaviour?.Close() == true;
}

public sealed class TooltipManagerBehaviour : ManagerBehaviourBase<TooltipManager>
{
    const double Duration = 3.5;

    [Wire] Vector3 _topOffset, _bottomOffset;
    [Wire] Tooltip _topTooltip = null!, _bottomTooltip = null!;
    [Wire] UiRect _hint = null!;
    [Wire] Text _hintText = null!;

    Tooltip? _activeTooltip;

    public void Show(Vector3 position, string title, string description)
    {
        Hide();
        bool isBottomHalf = IsBottomHalf(position.Y);
        _activeTooltip = isBottomHalf ? _bottomTooltip : _topTooltip;
        SetTexts(title, description);
        SetPosition(position + (isBottomHalf ? _bottomOffset : _topOffset), isBottomHalf);
        _activeTooltip.Show();
        ScheduleOnce(_activeTooltip.Hide, Duration);
    }

    /// <summary>
    /// Shows the hint towards the middle of the window, where there is room: beside an element of a column at the side, otherwise above or
    /// below the element.
    /// </summary>
    public void ShowHint(Rect bounds, string text)
    {
        Hide();
        bool isBottomHalf = IsBottomHalf(bounds.Center.Y), isLeftHalf = bounds.Center.X < Device.Size.X / 2f;
        _hintText.Value = text;
        if (IsInSideColumn(bounds))
        {
            _hint.Pivot = new(isLeftHalf ? 0 : 1, 0.5f);
            _hint.Position = new(isLeftHalf ? bounds.Max.X : bounds.Min.X, bounds.Center.Y, 0);
        }
        else
        {
            _hint.Pivot = new(bounds.Center.X / Device.Size.X, isBottomHalf ? 0 : 1);
            _hint.Position = new(bounds.Center.X, isBottomHalf ? bounds.Max.Y : bounds.Min.Y, 0);
        }
        _hint.SetActive(true);
    }

    public void SetTexts(string title, string description) => _activeTooltip?.Init(title, description);
    public void SetPosition(Vector3 position, bool isBottomHalf) => _activeTooltip?.SetPosition(position, isBottomHalf);

    public void Hide()
    {
        _hint.SetActive(false);
        if (!_activeTooltip.Alive()) return;
        Unschedule(_activeTooltip.Hide);
        _activeTooltip.Hide();
    }

    public bool Close()
    {
        if (!_activeTooltip.Alive() || !_activeTooltip.IsShown) return false;
        Hide();
        return true;
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        _topTooltip.Hide();
        _bottomTooltip.Hide();
    }

    /// <summary>
    /// Whether an element is in a column at the side of the window: no other element fits between it and the side, but there is room for
    /// others above and below it.
    /// </summary>
    static bool IsInSideColumn(Rect bounds) =>
        Math.Min(bounds.Min.X, Device.Size.X - bounds.Max.X) < bounds.Width
        && Math.Min(bounds.Min.Y, Device.Size.Y - bounds.Max.Y) > bounds.Height;

    static bool IsBottomHalf(float y) => y < Device.Size.Y / 2f;
}
