namespace Hollowmere.Presentation;

/// <summary>Ends boosts in time, and shows the active ones.</summary>
public sealed class BoostsPresenter : ManagerBase
{
    public override void Init()
    {
        ScheduleRefresh();
        UpdateOn<BoostEvents.OnBoostCategoryChanged>(ScheduleRefresh);
    }

    public void ShowTooltip(IReadOnlyList<BoostData> boosts) => Context.Popups.Open(new ActiveBoostsParameters(boosts));
    public void HideTooltip() => Context.Popups.Close(PopupIds.ActiveBoosts);

    /// <summary>Whether the player has the boost shop, which needs a feature, and isn't there already.</summary>
    public bool CanOpenShop(string featureId) => Context.HasBuilding(featureId, RegionQuestConsts.IdeaCentre)
        && Context.Popups.Get<BoostShopPopup>() == null;

    public void OpenShop()
    {
        if (Context.GetModel<IBoostModel>().MarketId is { } market) Context.Popups.Open(new BoostShopParameters(market));
    }

    /// <summary>Schedules the refresh for the time when the next boost ends.</summary>
    void ScheduleRefresh()
    {
        using var loan = ListPool<BoostData>.Get(out var boosts);
        Context.GetModel<IBoostModel>().GetBoosts(boosts, static boost => boost.ExpiresAt != DateTime.MaxValue);
        if (boosts.Count > 0) ScheduleOnceAt(RefreshBoosts, boosts.Min(static boost => boost.ExpiresAt));
    }

    void RefreshBoosts() => Context.ProcessCommand(new RefreshBoostCategoryInput());
}
