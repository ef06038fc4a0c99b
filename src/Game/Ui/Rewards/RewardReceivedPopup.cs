namespace Hollowmere.Ui;

/// <summary>Something that the player has got already.</summary>
/// <param name="MainText">The title, ready to be shown.</param>
/// <param name="Reward">What he got.</param>
/// <param name="ApplyBoosts">Whether boosts have raised it.</param>
/// <param name="OnClose">When the popup closes.</param>
[PopupData(PopupIds.RewardReceived)]
public sealed record RewardReceivedParameters(string MainText, Reward Reward, bool ApplyBoosts = false, Action? OnClose = null)
{
    public RewardReceivedParameters(string mainText, IEnumerable<Reward> rewards, bool applyBoosts = false, Action? onClose = null)
        : this(mainText, new Reward([.. rewards]), applyBoosts, onClose) { }

    /// <summary>The player has just read what he gets: it is handed over without another click.</summary>
    public bool PassesBy { get; init; }

    /// <summary>Where he has read it, if that is still to be seen: the cards stay there.</summary>
    public UiRect? Place { get; init; }
}

/// <summary>Shows the player what he has got.</summary>
public sealed class RewardReceivedPopup : MerrowPopup<RewardReceivedParameters>
{
    /// <summary>Seconds in which all of it is seen, also where it has just been read.</summary>
    const double Passing = 1.8, KnownPassing = 1;

    [Wire] Text _headerText = null!;
    [Wire] RewardView _rewards = null!;

    /// <summary>The same on the cards that the player has just clicked.</summary>
    [Wire] UiRect _feast = null!, _stay = null!, _rays = null!, _glow = null!;
    [Wire] Text _stayText = null!;
    [Wire] RewardView _stayRewards = null!;
    [Wire, Plays("Show")] MotionGraph _rivu = null!;

    public override string FaderCategory => "";

    RewardView Shown => Parameters.Place == null ? _rewards : _stayRewards;

    protected override void Init()
    {
        _headerText.Value = _stayText.Value = Parameters.MainText;
        _feast.SetActive(Parameters.Place == null);
        _stay.SetActive(Parameters.Place != null);
        Shown.Init(new Reward(Context.WithoutLostXp(Parameters.Reward).Where(IsShown).SelectMany(SplitBooster)));
        if (Parameters.ApplyBoosts) Shown.Boostify();
        if (Parameters.Place == null) _rivu.StopAndSendEvent("Show");
        else if (Parameters.Place is { Object.ActiveInTree: true } place) Cover(place);
        _rays.AnchoredPosition = _glow.AnchoredPosition = Parameters.Place == null ? default : _stay.AnchoredPosition;
        if (Parameters.PassesBy) ScheduleOnce(CloseAlone, Parameters.Place == null ? Passing : KnownPassing);
    }

    /// <summary>Whichever way the player leaves, the counters come back and the reward flies to them.</summary>
    protected override void OnClose()
    {
        base.OnClose();
        if (Context.Popups.Peek() == null) Shown.AnimateArticles();
        else ScheduleOnNextTick(Shown.AnimateArticles);               // the popup below, with its counters, is still hidden
        Parameters.OnClose?.Invoke();
    }

    void Cover(UiRect place)
    {
        (_stay.Position, _stay.SizeDelta) = (place.Center, place.Size);
        _stay.LocalScale *= place.WorldScale / _stay.WorldScale;
    }

    /// <summary>Nothing that he will find elsewhere.</summary>
    static bool IsShown(Item item) => item.Id != ItemCategory.GenerateJob && !IsTrack(item);

    /// <summary>Event points that a helper has added stand by themselves, behind those that were earned.</summary>
    IEnumerable<Item> SplitBooster(Item item) => item is { Id: ItemCategory.Article, Value: Articles.EventPoint }
        && Parameters.Reward.TryGetMetadata(RewardMetadata.DoubleEventPoints, out Item booster)
            ? [item.WithAmount(item.Amount - booster.Amount), booster]
            : [item];

    static bool IsTrack(Item item) => item.Id == ItemCategory.UnlockedContent
        && Context.Definitions.Get<UnlockedContentDefinition>(item.Value).ContentCategory == UnlockedContentCategory.LogisticsTrack;
}
