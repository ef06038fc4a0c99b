namespace Hollowmere.Ui;

/// <summary>Shows what was earned and not collected, and where it was earned.</summary>
public sealed class LeftoverGiftView : GiftView
{
    protected override void OnInit()
    {
        var parts = Gift?.IsGroup == true
            ? Gift.Subgifts.Select(id => Context.GetModel<IGiftModel>().Get(id, includeUnavailable: true))
            : [Gift];
        var names = parts.Select(static part => part?.Metadata).OfType<LeftoverGiftMetadata>().Select(NameOf).Distinct().ToList();
        if (names.Count > 0) DescriptionText.Value = "gift.leftover".Translate(string.Join(", ", names));
    }

    string NameOf(LeftoverGiftMetadata earned) => (earned switch
    {
        { SpecialOfferId: not 0 and var offer } => Context.Definitions.Get<OfferSpecialDefinition>(offer).NameLocaKey,
        { PresentationDataId: not 0 and var home } => Context.Definitions.Get<PresentationDataDefinition>(home).WindowTitleLoca,
        _ => "gift.leftover_tasks",
    }).Translate();
}

public enum SubscriptionGiftState { Claimable, Claimed, Locked }

/// <summary>Shows the reward for one day of a pack that pays on many days, or for all days that the player has missed.</summary>
public sealed class SubscriptionGiftView : GiftView
{
    [Wire] ProgressBarFormattedComponent _progressBar = null!;
    [Wire, LocaKey] string _regularDescriptionLocaKey = "", _finalDescriptionLocaKey = "";
    [Wire] UiRect _rewardParent = null!;
    [Wire] SubscriptionGiftMilestoneView _rewardPrefab = null!;

    protected override void OnInit()
    {
        if (Gift?.Metadata is not SubscriptionGiftMetadata day) return;
        var pack = Context.Definitions.Get<OfferSpecialPackDefinition>(day.SpecialOfferPackDefinitionId);
        int days = pack.SubscriptionRewardCount;
        DescriptionText.Value = day.Days > 1
            ? "gift.subscription_missed".Translate(day.Days)
            : (day.Ordering < days ? _regularDescriptionLocaKey : _finalDescriptionLocaKey).Translate();
        _progressBar.SetProgress($"{"GUI342".Translate()} {day.Ordering}", $"{days}", day.Ordering, days);
        Context.Pool.ReturnChildren(_rewardPrefab, _rewardParent);
        for (int i = 1; i <= days; i++)
            Context.Pool.Retrieve(_rewardPrefab, _rewardParent)!.Init(pack.SubscriptionReward[0], StateOf(i, day));
    }

    static SubscriptionGiftState StateOf(int day, SubscriptionGiftMetadata gift) =>
        day > gift.Ordering ? SubscriptionGiftState.Locked
        : day > gift.Ordering - gift.Days ? SubscriptionGiftState.Claimable
        : SubscriptionGiftState.Claimed;
}

/// <summary>One day in the row of all days: taken, today's, or still to come.</summary>
public sealed class SubscriptionGiftMilestoneView : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Image _picture = null!;
    [Wire] SceneObject _todayHolder = null!, _claimedHolder = null!;

    public void Init(Item item, SubscriptionGiftState state)
    {
        Context.Assets.LoadSprite(_picture, item.GetVisuals(Context).SpriteId);
        _picture.Effect = state == SubscriptionGiftState.Locked ? UiLook.Gray : UiLook.Plain;
        (_todayHolder.Active, _claimedHolder.Active) = (state == SubscriptionGiftState.Claimable, state == SubscriptionGiftState.Claimed);
    }
}
