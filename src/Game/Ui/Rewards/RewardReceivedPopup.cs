namespace Hollowmere.Ui;

/// <summary>A reward that the player has already received.</summary>
/// <param name="MainText">The title, ready to be shown.</param>
/// <param name="ApplyBoosts">Whether boosts have raised it.</param>
[PopupData(PopupIds.RewardReceived)]
public sealed record RewardReceivedParameters(string MainText, Reward Reward, bool ApplyBoosts = false, Action? OnClose = null)
{
    public RewardReceivedParameters(string mainText, IEnumerable<Reward> rewards, bool applyBoosts = false, Action? onClose = null)
        : this(mainText, new Reward([.. rewards]), applyBoosts, onClose) { }

    /// <summary>Whether the popup closes by itself after a moment, because the player has just read what they get.</summary>
    public bool ClosesByItself { get; init; }
}

public sealed class RewardReceivedPopup : MerrowPopup<RewardReceivedParameters>
{
    /// <summary>Seconds after which the popup closes by itself if it shows a single item.</summary>
    const double CloseDelay = 1.8;

    /// <summary>Additional seconds for each further item, and for points that a booster has added.</summary>
    const double DelayPerItem = 0.2, DelayForBooster = 1;

    [Wire] Text _headerText = null!;
    [Wire] RewardView _rewards = null!;

    public override string FaderCategory => "";

    protected override void Init()
    {
        _headerText.Value = Parameters.MainText;
        _rewards.Init(new Reward(Context.WithoutLostXp(Parameters.Reward).Where(IsShown).SelectMany(SplitBooster)
            .OrderBy(static item => item.Id != ItemCategory.UnlockedContent)
            .ThenBy(static item => item is not { Id: ItemCategory.Article, Value: Articles.Xp })));
        if (Parameters.ApplyBoosts) _rewards.Boostify();
        _rewards.Reveal();
        if (Parameters.ClosesByItself) CloseAfterReading(GetReadingTime());
    }

    /// <summary>Lets the reward fly to its counters, however the popup is closed.</summary>
    protected override void OnClose()
    {
        base.OnClose();
        if (Context.Popups.Peek() == null) _rewards.AnimateArticles();
        else ScheduleOnNextTick(_rewards.AnimateArticles);               // the popup below, with its counters, is still hidden
        Parameters.OnClose?.Invoke();
    }

    double GetReadingTime() => CloseDelay + DelayPerItem * Math.Max(0, _rewards.Elements.Count - 1)
        + (Parameters.Reward.TryGetMetadata(RewardMetadata.DoubleEventPoints, out Item _) ? DelayForBooster : 0);

    /// <summary>
    /// Whether an item is shown. Jobs are not, since the player finds them elsewhere; nor are trains beside other things, since the turntable
    /// presents them afterwards.
    /// </summary>
    bool IsShown(Item item) => item.Id != ItemCategory.GenerateJob
        && (item.Id != ItemCategory.Train || Parameters.Reward.All(static one => one.Id == ItemCategory.Train));

    /// <summary>Separates event points that were added by a booster, so that they are shown behind the earned ones.</summary>
    IEnumerable<Item> SplitBooster(Item item) => item is { Id: ItemCategory.Article, Value: Articles.EventPoint }
        && Parameters.Reward.TryGetMetadata(RewardMetadata.DoubleEventPoints, out Item booster)
            ? [item.WithAmount(item.Amount - booster.Amount), booster]
            : [item];
}
