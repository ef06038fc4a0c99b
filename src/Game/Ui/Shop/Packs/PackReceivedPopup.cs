namespace Hollowmere.Ui;

/// <summary>What a pack holds.</summary>
/// <param name="Reward">The reward as the player gets it.</param>
/// <param name="OnPackClaimed">Called when the popup closes.</param>
[PopupData(PopupIds.PackReceived)]
public sealed record PackReceivedParameters(Reward Reward, Action? OnPackClaimed = null)
{
    public PackReceivedParameters(Reward reward, string? transactionId, Action? onPackClaimed) : this(reward, onPackClaimed) =>
        TransactionId = transactionId;

    /// <summary>The id of the payment that is claimed when the popup closes.</summary>
    public string? TransactionId { get; }

    /// <summary>A translated text that replaces the usual one.</summary>
    public string CustomText { get; init; } = "";

    /// <summary>Whether equal items are shown as one.</summary>
    public bool NormalizeReward { get; init; } = true;
}

/// <summary>Shows what the player has bought. It is claimed when the popup closes, in whatever way.</summary>
public sealed class PackReceivedPopup : MerrowPopup<PackReceivedParameters>
{
    [Wire] Text _text = null!;
    [Wire] RewardView _rewards = null!;

    public override string FaderCategory => "";

    protected override void Init()
    {
        var reward = new Reward(Parameters.Reward.FilterVirtual().Where(IsShown));
        _rewards.Init(FilterMilestones(Parameters.NormalizeReward ? reward.Normalize() : reward));
        _text.Value = Parameters.CustomText == "" ? "GUI384".Translate() : Parameters.CustomText;
        _rewards.Reveal();
    }

    protected override void OnClose()
    {
        base.OnClose();
        if (Parameters.TransactionId is { } payment) Context.ProcessCommand(new ClaimPaymentInput(payment));
        Parameters.OnPackClaimed?.Invoke();
        var reward = Parameters.Reward;
        ScheduleOnNextTick(() => Unpack(reward));                        // the popup below, with its counters, is still hidden
    }

    void Unpack(Reward reward)
    {
        _rewards.AnimateArticles();
        var boosts = reward.Where(item => !IsShown(item) && item.IsBoost()).ToList();
        if (boosts.Count > 0) Context.Popups.Open(new BoostActivatedParameters(boosts));
        if (reward.HasItems(ItemCategory.GuildReward) && Context.GetModel<IGuildModel>().Current == null)
            Context.Notifications.ShowTranslated("guild.gift_waits");
        if (reward.HasItems(ItemCategory.Train)) Context.Turntable.Invite();   // containers open the roulette by themselves
    }

    /// <summary>Whether an item is shown here. Beside other things, boosts and trains are not, since they are presented afterwards.</summary>
    bool IsShown(Item item) => !IsPresentedLater(item) || Parameters.Reward.All(IsPresentedLater);

    static bool IsPresentedLater(Item item) => item.IsBoost() || item.Id == ItemCategory.Train;

    /// <summary>Shows only the free track of an event if the pack fills its tracks, since they are filled together.</summary>
    static Reward FilterMilestones(Reward reward)
    {
        var track = reward.Where(static item => item.Id == ItemCategory.FulfillMilestone)
            .Select(static item => Context.GetModel<IMilestoneModel>().ById(item.Value))
            .FirstOrDefault(static milestone => milestone?.Definition is { Category: MilestoneCategory.Event, UnlockedById: 0 });
        return track == null ? reward : new(reward.Where(static item => item.Id != ItemCategory.FulfillMilestone)
            .Append(new(ItemCategory.FulfillMilestone, track.Definition.Id, track.Definition.MaxProgress - track.Progress, 0)));
    }
}
