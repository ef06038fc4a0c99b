namespace Hollowmere.Ui;

/// <summary>
/// Opens the account, or a popup that invites the player to create one. A dot shows that a reward of the account is ready. A click on the
/// button hides the dot until the next day.
/// </summary>
public sealed class OrvelHubButton : FeatureHudButton
{
    static readonly TimeSpan LeastInterval = TimeSpan.FromSeconds(1);

    [Wire] GameNotificationBehaviour _notification = null!;

    DateTime _clickedAt;

    bool HasAccount => Context.GetModel<IGameModel>().HasOrvelIdRegistered || Context.CommonApplication!.Backend.Login.HasOrvelId();

    protected override void OnClick()
    {
        _clickedAt = Context.ServerTime;
        _notification.SetNotification(0);
        if (HasAccount)
        {
            Context.EventTracking.SendPopupEvent(new("reminder_presented", "gamehub"));
            Context.Popups.Open(new OrvelIdParameters());
        }
        else Context.Popups.Open(new OrvelIdPromotionParameters("GUI1711"));
    }

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        RegisterEvent<GameNotificationEvents.OnGameNotificationsUpdated>(OnOrvelIdNotificationsUpdated);
        RegisterEvent<OrvelIdEvents.OnOrvelIdRegistered>(_ => RequestOrvelIdNotificationsUpdate());
        RequestOrvelIdNotificationsUpdate();
    }

    /// <summary>
    /// Asks the server when the account's rewards are ready, unless another view has just asked, and asks again once the answer is
    /// outdated.
    /// </summary>
    void RequestOrvelIdNotificationsUpdate()
    {
        if (!HasAccount) return;
        Context.ProcessCommand(new RequestOrvelIdNotificationsUpdateInput(Force: false));
        var service = Context.CommonApplication!.GetContext<MainContext>().Services.Get<OrvelIdNotificationsService>();
        var remaining = service?.GetRemainingTimeToUpdate(Context.ServerTime) ?? default;
        ScheduleOnce(RequestOrvelIdNotificationsUpdate, remaining > LeastInterval ? remaining : LeastInterval);
    }

    void OnOrvelIdNotificationsUpdated(GameNotificationEvents.OnGameNotificationsUpdated e) =>
        _notification.SetNotification(
            _clickedAt.Date != Context.ServerTime.Date && e.Data.IsAnyNotificationShown(Context.ServerTime) ? 1 : 0);
}

/// <summary>
/// Opens the popup about the browser version. The button is visible if the reminder of that version is due within a year.
/// </summary>
public sealed class WebVersionHudButton : FeatureHudButton
{
    protected override bool HasContent =>
        Context.GetModel<IReminderModel>().GetTime(new(ReminderCategory.WebVersion)) <= Context.ServerTime.AddDays(365);

    protected override void OnClick() => Context.Popups.Open(new WebVersionPopupParameters());

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        RegisterEvent<ReminderEvents.OnReminderChanged>(_ => Refresh());
    }
}

/// <summary>Reminds guests that an account keeps their railway.</summary>
public sealed class GuestPlayHudButton : FeatureHudButton
{
    protected override bool HasContent => Context.GetModel<IPlayerModel>().IsGuest();

    protected override void OnClick() => Context.Popups.Open(new GuestPlayParameters("GUI1722"));

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        RegisterEvent<OrvelIdEvents.OnOrvelIdRegistered>(_ => Refresh());
    }
}
