namespace Hollowmere.Ui;

/// <summary>The button that opens the offer of a pass. The offer also opens by itself when the player first looks at the track.</summary>
public sealed class PremiumPassModuleBehaviour : PassModule
{
    [Wire] ButtonBehaviour _purchaseButton = null!;

    bool IsForSale => PassType == RewardPassType.Free && !IsPartOfAll && Premium.RewardPassOffer(Context) != null;

    /// <summary>Whether the pass is part of a larger offer, which also contains all missing points.</summary>
    bool IsPartOfAll => Parameters.FreeRewardPass is { } free
        && EventUtils.GetEPOfferForMilestone(free.Id, Premium.Id, free.RemainingProgress, Context) is
        {
            Offer.Definition.ShopElement: SpecialOfferShopElement.EpOfferFullscreen,
            Pack.IsAvailable: true,
        };

    public override IEnumerable<SpecialOfferPack> Packs => Parameters.PremiumRewardPass?.RewardPassOffer(Context)?.Packs ?? [];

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
        _purchaseButton.SetEnabled(Premium.RewardPassOffer(Context) != null);
    }

    /// <summary>Opens the offer by itself, but never over another popup: then it waits until the player comes back to the track.</summary>
    void TryShowPassOffer()
    {
        if (!IsForSale || Context.Popups.Peek() != Tab.Parent || Context.Tutorial.IsTutorialActive()) return;
        if (IsFirstLook() || Parameters.ForceShowPassOffer) OnShowPassOfferClicked();
    }

    /// <summary>Returns true only once for each run of an event, and for each season whatever its phase.</summary>
    bool IsFirstLook()
    {
        if (Context.GetModel<IEventModel>().GetByMilestoneId(Premium.Id) is { UniqueId: var run })
        {
            if (Context.Event.WasEventSeen(run, StorageKeys.HasSeenEventPass)) return false;
            Context.Event.SaveSeenEvent(run, StorageKeys.HasSeenEventPass);
            return true;
        }
        var seen = Context.Storage.Load<List<string>>(StorageKeys.HasSeenSeasonPass, []);
        if (Context.GetModel<ISeasonModel>().Current is not { UniqueId: var season } || seen.Contains(season)) return false;
        Context.Storage.Save<List<string>>(StorageKeys.HasSeenSeasonPass, [.. seen, season]);
        return true;
    }

    void OnShowPassOfferClicked() => Context.ScreenNavigator.ToPassOffer(Premium);
}
