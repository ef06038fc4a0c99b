using System.Numerics;
using Hollowmere.Ui;

namespace Hollowmere.Presentation;

/// <summary>One explanation at a time, for a moment or until a popup opens or closes.</summary>
public sealed class TooltipManager : ManagerBase<TooltipManagerBehaviour>
{
    public override void Init()
    {
        RegisterEvent<PopupEvents.OnPopupOpened>(OnPopupOpened);
        RegisterEvent<PopupEvents.OnPopupClosed>(OnPopupClosed);
    }

    public override void Dispose()
    {
        base.Dispose();
        UnregisterEvent<PopupEvents.OnPopupOpened>(OnPopupOpened);
        UnregisterEvent<PopupEvents.OnPopupClosed>(OnPopupClosed);
    }

    /// <param name="position">What it points at, in window pixels.</param>
    /// <param name="title">May be empty.</param>
    /// <param name="description">May be empty.</param>
    public void Show(Vector3 position, string title, string description) => ActiveBehaviour?.Show(position, title, description);

    public void Hide() => ActiveBehaviour?.Hide();

    void OnPopupOpened(PopupEvents.OnPopupOpened e) => Hide();
    void OnPopupClosed(PopupEvents.OnPopupClosed e) => Hide();
}

public sealed class TooltipManagerBehaviour : ManagerBehaviourBase<TooltipManager>
{
    const double Duration = 3.5;

    [Wire] Vector3 _topOffset, _bottomOffset;
    [Wire] Tooltip _topTooltip = null!, _bottomTooltip = null!;

    Tooltip? _activeTooltip;

    public void Show(Vector3 position, string title, string description)
    {
        Hide();
        bool isBottomHalf = position.Y < Device.Size.Y / 2f;
        _activeTooltip = isBottomHalf ? _bottomTooltip : _topTooltip;
        SetTexts(title, description);
        SetPosition(position + (isBottomHalf ? _bottomOffset : _topOffset), isBottomHalf);
        _activeTooltip.Show();
        ScheduleOnce(_activeTooltip.Hide, Duration);
    }

    public void SetTexts(string title, string description) => _activeTooltip?.Init(title, description);
    public void SetPosition(Vector3 position, bool isBottomHalf) => _activeTooltip?.SetPosition(position, isBottomHalf);

    public void Hide()
    {
        if (!_activeTooltip.Alive()) return;
        Unschedule(_activeTooltip.Hide);
        _activeTooltip.Hide();
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        _topTooltip.Hide();
        _bottomTooltip.Hide();
    }
}

public static class TooltipExtensions
{
    public static void ShowTooltip(this PresentationContext context, Vector3 position, string header, string description) =>
        context.GetManager<TooltipManager>()!.Show(position, header, description);

    public static void HideTooltip(this PresentationContext context) => context.GetManager<TooltipManager>()!.Hide();
}
