/*
 * Shows the button of one popup page and reports clicks on it. Init must come first, as it copies
 * the page's id and countdown setting and resets the selection. A click only passes the id to the
 * callback; the look changes when SetSelected is called.
 */
namespace Hollowmere.Ui;

/// <summary>Chooses one page of a popup.</summary>
public sealed class PopupTabButton : OrvelKestraBehavior<PresentationContext>
{
    [Wire, Plays("Select Deselect SelectInstant DeselectInstant")] MotionGraph _rivu = null!;
    [Wire] Button _button = null!;
    [Wire] Image _icon = null!;
    [Wire] Text _text = null!;
    [Wire] CountdownBehaviour _countdown = null!;
    [Wire] HoverHint _hint = null!;

    bool _isSelected;

    [Wire]
    public GameNotificationBehaviour GameNotification { get; private set; } = null!;

    public string TabId { get; private set; } = "";
    public bool ShowsCountdown { get; private set; }

    public void Init(PopupTab tab, Action<string> onClicked)
    {
        (TabId, ShowsCountdown) = (tab.TabId, tab.ButtonShowCountdown);
        // Set directly, because SetSelected would return early on an unselected button and play
        // nothing.
        _isSelected = false;
        AnimateSelection();
        if (string.IsNullOrEmpty(tab.ButtonIconSpriteId)) _icon.Sprite = tab.ButtonIcon;
        else Context.Assets.LoadSprite(_icon, tab.ButtonIconSpriteId);
        LocalizationBehaviour.Handle(_text, tab.ButtonTextLocaKey);
        _hint.Key = tab.ButtonHintLocaKey ?? "";
        GameNotification.Init(tab.BadgeId, tab.NotificationStyle);
        _button.SetOnClickListener(() =>
        {
            Context.Sounds.PlayAudioClip(GenericAudioClip.click);
            onClicked(TabId);
        });
    }

    public void SetSelected(bool isSelected)
    {
        // Keeps the animation from starting again when the selection is unchanged.
        if (isSelected == _isSelected) return;
        _isSelected = isSelected;
        AnimateSelection();
    }

    /// <summary>Starts the countdown, if the page wants one.</summary>
    public void SetCountdownTime(DateTime time)
    {
        if (ShowsCountdown) _countdown.Init(time, "GUI1549".Translate());
        else _countdown.Stop();
    }

    public void SetInteractable(bool interactable) => _button.Interactable = interactable;

    /// <summary>
    /// Builds one of the four event names listed at _rivu: a selected button that is active in the
    /// tree sends "Select", an unselected inactive one "DeselectInstant".
    /// </summary>
    void AnimateSelection() => _rivu.StopAndSendEvent((_isSelected ? "Select" : "Deselect") + (Object.ActiveInTree ? "" : "Instant"));
}
