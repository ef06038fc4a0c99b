namespace Hollowmere.Ui;

/// <param name="InfoLocaKey">The key of the text that says why the player needs an account here; null for the usual text.</param>
[PopupData(PopupIds.OrvelIdPromotion)]
public sealed record OrvelIdPromotionParameters(string? InfoLocaKey = null);

/// <summary>Suggests creating an account, and says what it is good for.</summary>
public sealed class OrvelIdPromotionPopup : MerrowPopup<OrvelIdPromotionParameters>
{
    [Wire] Text _infoText = null!;
    [Wire] Button _createButton = null!;

    /// <summary>Opens the account over its page in the settings, so that players learn where to find it again.</summary>
    public static void OpenAccount(PresentationContext context)
    {
        context.Popups.Open(new SettingsParameters(SettingsTabs.Account));
        context.Popups.Open(new OrvelIdParameters());
    }

    protected override void Init()
    {
        _infoText.Value = (Parameters.InfoLocaKey is { Length: > 0 } key ? key : "GUI1711").Translate();
        _createButton.SetOnClickListener(() =>
        {
            CloseSelf();
            OpenAccount(Context);
        });
    }
}

[PopupData(PopupIds.OrvelIdCelebration)]
public sealed record OrvelIdCelebrationParameters;

public sealed class OrvelIdCelebrationPopup : MerrowPopup<OrvelIdCelebrationParameters>
{
    protected override void Init() => Context.Storage.Save(StorageKeys.HasSeenOrvelIdCelebrationPopup, true);
}

/// <summary>Reminds the player to create an account. The reminder is postponed as soon as it is shown, whatever the player does.</summary>
public sealed class OrvelIdReminderView : ReminderView
{
    [Wire] Button _createButton = null!;

    protected override void OnInit()
    {
        Postpone();
        _createButton.SetOnClickListener(() =>
        {
            CloseReminder();
            OrvelIdPromotionPopup.OpenAccount(Context);
        });
    }
}

public sealed class OrvelIdMarketingReminderView : ReminderView
{
    /// <summary>How long the view says thank you before it closes, in seconds.</summary>
    const double ThanksTime = 3;

    [Wire] ButtonBehaviour _subscribeButton = null!;
    [Wire] LoadingPanel _loadingPanel = null!;
    [Wire] UiRect _thanks = null!;

    bool _hasSubscribed;

    public override void OnCloseClicked()
    {
        if (!_hasSubscribed) Postpone();
    }

    protected override void OnInit()
    {
        _hasSubscribed = false;
        _subscribeButton.SetActive(true);
        _thanks.SetActive(false);
        _loadingPanel.Hide();
        _subscribeButton.Init(() => Subscribe().Forget());
    }

    async Task Subscribe()
    {
        _hasSubscribed = true;
        _subscribeButton.SetActive(false);
        _loadingPanel.ShowNow();
        var login = Context.CommonApplication!.Backend.Login;
        bool isDone = login.HasOrvelId() && await login.OrvelId.EnableMarketing();
        Accept();
        _loadingPanel.Hide();
        if (isDone)
        {
            _thanks.SetActive(true);
            ScheduleOnce(() => CloseReminder(), ThanksTime);
            return;
        }
        CloseReminder();
        Context.Popups.Open(new ServerErrorParameters("GUI1426".Translate(), "GUI784".Translate()));
    }
}
