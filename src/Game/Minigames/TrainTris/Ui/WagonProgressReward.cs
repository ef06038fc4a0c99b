namespace Hollowmere.Minigames;

/// <summary>
/// A crate that a wagon wins when it is full enough. The view shows the percentage that this takes, whether a wagon has won the crate or,
/// at the end of a run, what is in it.
/// </summary>
public sealed class WagonProgressReward : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Image _rewardImage = null!;
    [Wire] Text? _scoreFromText;
    [Wire] Button? _button;

    /// <summary>The tint of the picture while a wagon has not won the crate.</summary>
    [Wire] Color _unreached = Color.White;
    [Wire] CanvasGroup? _closed;
    [Wire] CrossFader? _before;
    [Wire] UiRect? _rewardParent;

    /// <summary>The templates for what is in a crate.</summary>
    [Wire] PrefabProvider<ItemView> _rewardsProvider = new();
    [Wire] UiRect? _nextMark;
    [Wire, Plays("Pulse")] MotionGraph? _rivu;

    ItemView? _reward;
    bool _isReached;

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

    /// <summary>Shows whether a wagon has won the crate, and celebrates it unless the view has only just appeared.</summary>
    /// <param name="score">How full the wagon was at best, in percent.</param>
    public void RefreshVisuals(int score, bool isInitial)
    {
        bool isReached = score >= Tier.ScoreFrom;
        if (!isInitial && isReached == _isReached) return;
        _isReached = isReached;
        (_rewardImage.Effect, _rewardImage.Color) = isReached ? (UiLook.Plain, Color.White) : (UiLook.Gray, _unreached);
        if (!isReached || isInitial) return;
        _rivu.SendEventSafe("Pulse");
        Context.Sounds.PlayAudioClip(
            Tier.ScoreFrom == 100 ? TrainTrisConstants.RewardFullAudioClip : TrainTrisConstants.RewardAudioClip);
    }

    public void OpenReward()
    {
        if (Gift == null || IsOpened) return;
        Context.ProcessCommand(new ClaimGiftInput(Gift.Id));
        Context.GetManager<TrainTrisPresenter>()!.AddOpenedReward(Tier);
        Context.Sounds.PlayAudioClip(GenericAudioClip.container_collect);
        if (_closed != null) _before?.Take(_closed);
        SetOpened(true);
        ShowReward(Gift.Reward[0]);
        _rivu.SendEventSafe("Pulse");
    }

    /// <summary>Marks the crate that the popup's button opens next.</summary>
    public void MarkNext(bool isNext) => _nextMark.SetActiveSafe(isNext);

    public void AnimateCollect() => _reward?.AnimateCollect();

    void SetOpened(bool isOpened)
    {
        IsOpened = isOpened;
        _button?.SetActive(!isOpened);
        if (_rewardParent != null) _rewardsProvider.ReturnChildren(_rewardParent, Context);
    }

    void ShowReward(Item item)
    {
        bool isSpecial = Tier.Id == TrainTrisConstants.WagonSpecialRewardId;
        string key = isSpecial ? TrainTrisConstants.RewardSpecial : TrainTrisConstants.RewardRegular;
        _reward = Context.Pool.Retrieve(_rewardsProvider.GetPrefab(key), _rewardParent);
        _reward?.Object.Rect!.AnchoredPosition = default;
        _reward?.Init(item);
    }
}
