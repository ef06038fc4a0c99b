namespace Hollowmere.Ui;

[PopupData(PopupIds.LevelUp)]
public sealed record LevelUpParameters;

/// <summary>
/// Celebrates the player's next level: first the rewards, then what it unlocks. However the popup is closed, the player gets the level.
/// </summary>
public sealed partial class LevelUpPopup : MerrowPopup<LevelUpParameters>
{
    const float ArrowSteps = 5;

    [Wire] Text _titleText = null!;
    [Wire] Text _unlocksTitle = null!;
    [Wire] Text _levelText = null!;
    [Wire] RewardView _articleRewards = null!;
    [Wire] UiRect _articleRewardsHolder = null!;
    [Wire] UiRect _unlockRewardsHolder = null!;
    [Wire] ScrollView _unlocksScrollRect = null!;
    [Wire] Button _claimButton = null!;
    [Wire] Button _continueButton = null!;
    [Wire] Button _nextButton = null!;
    [Wire] Image _unlocksFade = null!;
    [Wire] SnapToScroll _pages = null!;
    [Wire] PanelChangeEventDispatcher _frontPage = null!;

    /// <summary>The dots that stand for the pages; hidden if there is only one page.</summary>
    [Wire] UiRect _pageDots = null!;
    [Wire, Plays("Celebrate Rewards Unlocks", Reports = "OnLevelUp OnRewardFadeIn")] MotionGraph _rivu = null!;

    /// <summary>The minimum width of a page.</summary>
    [Wire] float _leastWidth;

    /// <summary>The maximum width of a page. If there is more to show, rewards move closer together, and unlocks scroll.</summary>
    [Wire] float _mostWidth;

    /// <summary>The width of one reward, including the gap beside it.</summary>
    [Wire] float _rewardWidth;

    PlayerLevelDefinition _levelDef = null!;
    bool _hasClaimedLevelUp;

    public override string FaderCategory => "";

    /// <summary>
    /// The rewards on the first page. Trains and containers are included although the turntable shows them next: otherwise, players would
    /// not know that they come from the new level.
    /// </summary>
    IEnumerable<Item> CommonRewards => _levelDef.Reward.Where(static item =>
        item.Id is ItemCategory.Article or ItemCategory.Train or ItemCategory.Container);

    static IPlayerModel Player => Context.GetModel<IPlayerModel>();

    protected override void Init()
    {
        _hasClaimedLevelUp = false;
        _levelDef = Context.Definitions.Get<PlayerLevelDefinition>(Player.Level + 1);
        _titleText.Value = "GUI122".Translate();
        _unlocksTitle.Value = (_levelDef.Level == Player.MaxLevel ? "levelup.last" : "levelup.unlocks").Translate(_levelDef.Level);
        _levelText.Value = Player.Level.ToString(CultureInfo.InvariantCulture);
        _articleRewards.Clear();
        _articleRewardsHolder.SetSize(Axis.Horizontal, Math.Clamp(CommonRewards.Count() * _rewardWidth, _leastWidth, _mostWidth));
        InitPages(SpawnUnlockRewards() > 0);
        _rivu.Listen("OnLevelUp", OnLevelUp);
        _rivu.Listen("OnRewardFadeIn", InitCommonRewards);
        _rivu.StopAndSendEvent("Celebrate");
        Context.Sounds.PlayAudioClip(GenericAudioClip.level_up);
    }

    protected override void OnClose()
    {
        base.OnClose();
        ClaimLevelUp();
    }

    /// <summary>The second page can be reached by the button, by dragging and by the wheel.</summary>
    void InitPages(bool hasUnlocks)
    {
        _frontPage.MainScrollRect.HorizontalPosition = 0;
        _pages.SetScrollRectActive(hasUnlocks);
        _frontPage.Init(ShowPage);
        _unlockRewardsHolder.SetActive(hasUnlocks);
        _pageDots.SetActive(hasUnlocks);
        _continueButton.SetActive(hasUnlocks);
        _continueButton.SetOnClickListener(() => _pages.SetTargetIndex(1));
        _claimButton.SetActive(!hasUnlocks);
        _claimButton.SetOnClickListener(() => OnClaimClicked(hasUnlocks));
        _nextButton.SetOnClickListener(() => _unlocksScrollRect.Step(new(ArrowSteps, 0)));
    }

    void OnLevelUp() => _levelText.Value = _levelDef.Level.ToString(CultureInfo.InvariantCulture);

    void InitCommonRewards()
    {
        _articleRewards.Init(new Reward(CommonRewards));
        _articleRewards.Reveal();
    }

    void ShowPage(int page)
    {
        Context.GetManager<TooltipManager>()?.Hide();
        if (page == 1) OnLevelUp();
        _continueButton.SetActive(page == 0);
        _claimButton.SetActive(page == 1);
        _rivu.Send(page == 0 ? "Rewards" : "Unlocks");
    }

    /// <summary>
    /// Closes the popup first, because the counters to which the rewards fly are hidden while it is open. Rewards fly only if they are
    /// still visible.
    /// </summary>
    void OnClaimClicked(bool hasUnlocks)
    {
        CloseSelf();
        if (!hasUnlocks) _articleRewards.AnimateArticles();
    }

    void ClaimLevelUp()
    {
        if (_hasClaimedLevelUp) return;
        _hasClaimedLevelUp = true;
        Context.ProcessCommand(new PlayerLevelUpInput());
        Player.CheckAndTriggerPlayerLevelUp();
    }
}
