namespace Hollowmere.Services;

/// <summary>
/// Asks for the player's opinion once the time set by the server has come. This is checked when the server sends that time, and whenever
/// the player has closed the popup of a reward.
/// </summary>
public sealed class RateBoxManager : ManagerBase
{
    bool IsDue => Context.GetModel<IRateBoxModel>().ShouldOpen(Context.ServerTime);

    public override void Init()
    {
        RegisterEvent<RateBoxEvents.OnGoToStore>(_ => BackendFacade.OpenPage(Context.AppConfig.StoreUrl));
        UpdateOn<RateBoxEvents.OnRateBoxDataChanged>(CheckAndTryToOpenRateBox);
        UpdateOn<PopupEvents.OnPopupClosed>(
            CheckAndTryToOpenRateBox, static e => e.PopupId is PopupIds.RewardReceived or PopupIds.DailyReward);
    }

    public void CheckAndTryToOpenRateBox()
    {
        if (IsDue) Context.EnqueueAction(OpenRateBoxInternal);
    }

    void OpenRateBoxInternal()
    {
        if (IsDue) Context.Popups.Open(new RateBoxParameters());
    }
}
