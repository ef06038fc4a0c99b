namespace Hollowmere.Ui;

/// <summary>The kind of activity to which a pass belongs.</summary>
public enum RewardPassActivityType { Event = 1, Season = 2 }

/// <summary>The button that opens the offer of a pass. The offer also opens by itself when the player first looks at the track.</summary>
public sealed class PremiumPassModuleBehaviour : PassModule, IShopOfferModule
{
    const string LogTag = "PremiumPassModule";

    [Wire] ButtonBehaviour _purchaseButton = null!;
    [Wire] RewardPassActivityType _rewardPassType = RewardPassActivityType.Event;

    bool IsForSale => PassType == RewardPassType.Free && !IsPartOfAll && Premium.RewardPassOffer(Context) != null;

    /// <summary>Whether the pass is part of a larger offer, which also contains all missing points.</summary>
    bool IsPartOfAll => Parameters.FreeRewardPass is { } free
        && EventUtils.GetEPOfferForMilestone(free.Id, Premium.Id, free.RemainingProgress, Context) is
        {
            Offer.Definition.ShopElement: SpecialOfferShopElement.EpOfferFullscreen,
            Pack.IsAvailable: true,
        };

    public void AddReferenceIds(List<string> referenceIds)
    {
        foreach (var pack in Parameters.PremiumRewardPass?.RewardPassOffer(Context)?.Packs ?? []) referenceIds.Add(pack.ReferenceId.ToString());
    }

    public override void Show()
    {
        base.Show();
        if (Parameters.PremiumRewardPass != null) ScheduleOnNextTick(TryShowPassOffer);
    }

    protected override void Refresh()
    {
        _purchaseButton.SetActive(PassType == RewardPassType.Free && !IsPartOfAll);
        _purchaseButton.Init(OnShowPassOfferClicked, OnShowPassOfferClicked);
        _purchaseButton.SetContent("pass.get".Translate());
        bool isForSale = Premium.RewardPassOffer(Context) != null;
        _purchaseButton.SetEnabled(isForSale);
        if (!isForSale && _purchaseButton.Object.Active && Context.Settings.IsDevelopmentMode)
            Log.Warning($"Missing active special offer for UnlockId={Premium.Definition.UnlockedById}", LogTag);
    }

    /// <summary>Opens the offer by itself, but never over another popup: then it waits until the player comes back to the track.</summary>
    void TryShowPassOffer()
    {
        if (!IsForSale || Context.Popups.Peek() != Tab.Parent || Context.Tutorial.IsTutorialActive()) return;
        bool isFirstLook = _rewardPassType == RewardPassActivityType.Season ? IsFirstLookAtSeason() : IsFirstLookAtEvent();
        if (isFirstLook || Parameters.ForceShowPassOffer) OnShowPassOfferClicked();
    }

    /// <summary>Returns true only once for each run of an event.</summary>
    bool IsFirstLookAtEvent()
    {
        string run = Context.GetModel<IEventModel>().GetByMilestoneId(Premium.Id)?.UniqueId ?? "";
        if (Context.Event.WasEventSeen(run, StorageKeys.HasSeenEventPass)) return false;
        Context.Event.SaveSeenEvent(run, StorageKeys.HasSeenEventPass);
        return true;
    }

    /// <summary>Returns true only once for each season, whatever its phase.</summary>
    bool IsFirstLookAtSeason()
    {
        var seen = Context.Storage.Load<List<string>>(StorageKeys.HasSeenSeasonPass, []);
        if (Context.GetModel<ISeasonModel>().Current is not { UniqueId: var season } || seen.Contains(season)) return false;
        Context.Storage.Save<List<string>>(StorageKeys.HasSeenSeasonPass, [.. seen, season]);
        return true;
    }

    void OnShowPassOfferClicked() => Context.ScreenNavigator.ToPassOffer(Premium);
}
