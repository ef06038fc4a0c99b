namespace Hollowmere.DevTools;

/// <summary>Restores whether a developer wants to see ids, and opens the popups that show all trains and all special offers.</summary>
public sealed class DebugPresenter : ManagerBase
{
    public override void Init()
    {
        if (Context.AppConfig.IsDevelopment) Context.GameModel.IsDebug = Context.Storage.Load(StorageKeys.DebugSetting, true);
    }

    public void GoToTrains(Action? onClose = null) => ShowAtTurntable(new DebugTrainsParameters(onClose ?? GoToStation));
    public void GoToSpecialOffers(Action? onClose = null) => ShowAtTurntable(new DebugSpecialOffersParameters(onClose ?? GoToStation));
    public void GoToStation() => Context.ScreenNavigator.NavigateToStationWithoutTransition();

    void ShowAtTurntable<TData>(TData parameters) where TData : struct
    {
        Context.Popups.CloseAll(instant: false);
        Context.ScreenNavigator.LoadTurntable();
        Context.Popups.Open(parameters);
    }
}
