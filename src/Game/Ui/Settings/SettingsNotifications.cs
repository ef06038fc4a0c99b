namespace Hollowmere.Ui;

/// <summary>Shows which notifications the player receives, and lets them choose.</summary>
public sealed class SettingsNotificationsButton : OrvelKestraBehavior<PresentationContext>
{
    static readonly (string Title, string Description)[] Categories =
        [("GUI1136", "GUI1142"), ("GUI1137", "GUI1141"), ("GUI1138", "GUI1140")];

    [Wire] IconButtonComponent _button = null!;

    /// <summary>The icons of the categories.</summary>
    [Wire] List<Sprite> _icons = [];

    NotificationCenter Center => Context.NotificationsService.NotificationCenter;

    /// <summary>
    /// The chosen category; 0 while the machine blocks notifications. The player's choice applies again when it no longer does.
    /// </summary>
    int Category => Center.AreNotificationsEnabled() ? Context.Settings.GetNotificationCategory() : 0;

    public void Init() => _button.Initialize(_ => ShowNotificationsPopup(), _icons.ElementAtOrDefault(Category) ?? _icons[0]);

    void ShowNotificationsPopup()
    {
        Context.Sounds.PlayAudioClip(GenericAudioClip.click);
        var values = (Center.CanNotify ? Categories : [])
            .Select(static (one, category) => new DropdownValue(one.Title.Translate(), one.Description.Translate(), category));
        Context.Popups.Open(new SettingsNotificationsParameters(
            new("notification_category", "GUI109".Translate(), [.. values], Category, OnConfirmed, DropdownStyle.Extended)));
    }

    void OnConfirmed(int category)
    {
        if (category != 0) Center.AskForNotificationsPermission();
        bool isBlocked = category != 0 && !Center.AreNotificationsEnabled();
        Context.Settings.SetNotificationCategory(isBlocked ? 0 : category);
        Init();
        if (!isBlocked) return;
        Context.Popups.Close(PopupIds.SettingsNotifications);
        Context.Popups.Open(new GenericInfoParameters("GUI1145", "GUI1146", "GUI177", null, Translate: true));
    }
}

[PopupData(PopupIds.SettingsNotifications)]
public sealed record SettingsNotificationsParameters(DropdownParameters Dropdown);

/// <summary>
/// Lets the player choose the notifications that they receive while they are away and while they play. Each click takes effect at once.
/// </summary>
public sealed class SettingsNotificationsPopup : MerrowPopup<SettingsNotificationsParameters>
{
    [Wire] DropdownView _dropdownView = null!;
    [Wire] ToggleBehaviour _floatingToggle = null!;

    protected override void Init()
    {
        _dropdownView.Init(Parameters.Dropdown);
        var notes = Context.FloatingNotifications;
        _floatingToggle.Init(notes.IsActive, notes.SetActive);
    }

    protected override void OnClosed() => _dropdownView.Clear();
}
