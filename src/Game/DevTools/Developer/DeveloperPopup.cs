namespace Hollowmere.DevTools;

[PopupData(PopupIds.Developer)]
public sealed record DeveloperParameters;

/// <summary>Shows what a tester needs for a report, and buttons with which features of the game can be tried out.</summary>
public sealed class DeveloperPopup : MerrowPopup<DeveloperParameters>
{
    [Wire] SceneObject _valuesTable = null!, _notificationsTable = null!, _lessonsTable = null!;
    [Wire] public Text ServerTime { get; private set; } = null!;

    public override string FaderCategory => "black_80";

    public void OnToggleShowValues() => _valuesTable.Active = !_valuesTable.Active;
    public void OnToggleShowNotifications() => _notificationsTable.Active = !_notificationsTable.Active;

    public void OnToggleShowLessons() => _lessonsTable.Active = !_lessonsTable.Active;

    protected override void Init() => ScheduleEachSecond(ShowTime);

    void ShowTime() => ServerTime.Value = Context.ServerTime.ToString(BackendFacade.BackendDateFormat, CultureInfo.InvariantCulture);
}

/// <summary>Opens the developer's popup after ten clicks, in development only.</summary>
public sealed class SecretDeveloperOptionsButton : OrvelKestraBehavior<PresentationContext>, IPointerClick
{
    const int Clicks = 10;

    int _clickCounter;

    public void OnPointerClick(PointerEvent e)
    {
        if (!Context.AppConfig.IsDevelopment || ++_clickCounter < Clicks) return;
        Context.Popups.CloseAll(instant: false);
        Context.Popups.Open(new DeveloperParameters());
    }

    protected override void WhenDisabled() => _clickCounter = 0;
}
