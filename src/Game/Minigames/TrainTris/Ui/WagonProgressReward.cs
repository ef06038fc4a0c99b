namespace Hollowmere.Minigames;

/// <summary>A crate that wagons can win. It shows which percentage that takes or, once it is won, can be opened.</summary>
public sealed class WagonProgressReward : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Image _rewardImage = null!;
    [Wire] Text? _scoreFromText;
    [Wire] Button? _button;
    [Wire] CanvasGroup? _closed;
    [Wire] CrossFader? _before;
    [Wire] ItemView? _reward;
    [Wire] UiRect? _nextMark;
    [Wire, Plays("Pulse")] MotionGraph? _rivu;

    public TrainTrisWagonRewardDefinition Tier { get; private set; } = null!;

    /// <summary>What is in the crate; null until the server has sent it.</summary>
    public GiftData? Gift { get; set; }
    public bool IsOpened { get; private set; }

    public void Init(TrainTrisWagonRewardDefinition tier, Action<WagonProgressReward>? onClick = null)
    {
        (Tier, Gift) = (tier, null);
        Context.Assets.LoadSprite(_rewardImage, tier.SpriteId);
        _scoreFromText?.Value = tier.ScoreFrom.Percent();
        _button?.SetOnClickListener(() => onClick?.Invoke(this));
        SetOpened(false);
    }

    public void OpenReward()
    {
        if (Gift == null || IsOpened) return;
        Context.ProcessCommand(new ClaimGiftInput(Gift.Id));
        Context.GetManager<TrainTrisPresenter>()!.AddOpenedReward(Tier);
        Context.Sounds.PlayAudioClip(GenericAudioClip.container_collect);
        if (_closed != null) _before?.Take(_closed);
        SetOpened(true);
        _reward?.Init(Gift.Reward[0]);
        _rivu?.Send("Pulse");
    }

    /// <summary>Marks the crate that the popup's button opens next.</summary>
    public void MarkNext(bool isNext) => _nextMark.SetActiveSafe(isNext);

    public void AnimateCollect() => _reward?.AnimateCollect();

    void SetOpened(bool isOpened)
    {
        IsOpened = isOpened;
        _button?.SetActive(!isOpened);
        _reward?.SetActive(isOpened);
    }
}

/// <summary>Knows the gifts of wagon packing, and which crates were opened since the player last saw their bar.</summary>
public sealed class TrainTrisPresenter : ManagerBase
{
    List<TrainTrisWagonRewardDefinition> _opened = [];

    public override void Init()
    {
        ScheduleOnNextTick(CountCrates);
        UpdateOn<GiftEvents.OnGiftAdded>(CountCrates);
        UpdateOn<GiftEvents.OnGiftClaimed>(CountCrates);
    }

    public void AddOpenedReward(TrainTrisWagonRewardDefinition tier) => _opened.Add(tier);

    public List<TrainTrisWagonRewardDefinition> TakeOpenedRewards() => Interlocked.Exchange(ref _opened, []);

    /// <summary>Returns the crates that can be opened, in the order in which they were won.</summary>
    public List<GiftData> WaitingCrates() =>
    [
        .. Waiting(GiftCategory.TrainTrisWagon).Where(static gift => gift.Metadata is TrainTrisGiftMetadata)
            .OrderBy(static gift => (About(gift).Stage, About(gift).Progress)),
    ];

    public List<GiftData> WaitingBoxes() => Waiting(GiftCategory.TrainTrisProgress);

    public static TrainTrisGiftMetadata About(GiftData crate) => (TrainTrisGiftMetadata)crate.Metadata!;

    void CountCrates() => Context.GameNotifications[Notification.WaitingCrates] = WaitingCrates().Count;

    List<GiftData> Waiting(int type)
    {
        var gifts = new List<GiftData>();
        Context.GetModel<IGiftModel>().GetGifts(gifts, gift => gift.Type == type, includeUnavailable: false);
        return gifts;
    }
}
