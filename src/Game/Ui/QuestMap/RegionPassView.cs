namespace Hollowmere.Ui;

/// <summary>The rewards along a region's story. Folded, it shows how far that is and the next one; unfolded, all of them.</summary>
public sealed class RegionPassView : RefreshingView
{
    [Wire] Text _regionText = null!, _headerText = null!, _descriptionText = null!, _regionProgressText = null!;
    [Wire] Slider _regionProgressSlider = null!;
    [Wire] Image _progressFill = null!, _regionImage = null!;
    [Wire] RegionCardSettings _settings = null!;
    [Wire] RewardView _nextReward = null!;
    [Wire] UiRect _rewardsCollectedTick = null!, _unfolded = null!, _milestonesParent = null!;
    [Wire] RegionPassRewardView _milestonePrefab = null!;
    [Wire] GameNotificationBehaviour _milestonesNotification = null!;
    [Wire] Button _showButton = null!, _hideButton = null!, _backgroundButton = null!, _activateButton = null!;
    [Wire, Plays("Show")] MotionGraph _rivu = null!;

    RegionDefinition? _region;

    IMilestoneModel Milestones => Context.GetModel<IMilestoneModel>();

    public void Init(RegionDefinition region)
    {
        _region = region;
        Context.Assets.LoadSprite(_regionImage, region);
        _showButton.SetOnClickListener(Show);
        _hideButton.SetOnClickListener(Hide);
        _backgroundButton.SetOnClickListener(Hide);
        _activateButton.SetOnClickListener(OfferPass);
        Hide();
    }

    public void Show()
    {
        Unfold(true);
        _rivu.StopAndSendEvent("Show");
    }

    public void Hide() => Unfold(false);

    protected override void WhenCreated()
    {
        RefreshOn<MilestoneEvents.OnMilestoneCollected>();
        RefreshOn<MilestoneEvents.OnMilestoneProgressChanged>();
        RefreshOn<RegionPassEvents.OnRegionPassActivated>();
    }

    protected override void Refresh()
    {
        if (_region == null || Milestones.ById(_region.MilestoneId) is not { } pass) return;
        this.GetOrAddComponent<CanvasGroup>().FadeOver();
        bool hasPass = !Milestones.IsLocked(pass, out _);
        int waiting = Milestones.CountUnclaimed(pass.Id);
        ShowTexts(pass, waiting, hasPass);
        _activateButton.SetActive(!hasPass && pass.RewardPassOffer(Context) != null);
        _regionProgressSlider.Value = (float)pass.Progress / pass.Definition.MaxProgress;
        _regionProgressText.Value = $"{_regionProgressSlider.Value:P0}";
        _progressFill.Sprite = _settings.GetSuitableGradient(pass.IsFinished, hasPass);
        _nextReward.Init((waiting > 0 ? pass.NextToClaim : pass.GetNextReward())?.ScaledReward(Context) ?? default);
        _rewardsCollectedTick.SetActive(pass.IsCollected);
        _milestonesNotification.SetNotification(hasPass ? waiting : 0);

        if (_unfolded.Object.Active) Context.Milestones.SaveSeenMilestones(pass.Id);
        Context.Pool.ReturnChildren(_milestonePrefab, _milestonesParent);
        foreach (var reward in _unfolded.Object.Active ? pass.RewardDefinitions : [])
            Context.Pool.Retrieve(_milestonePrefab, _milestonesParent)!.Init(pass, reward, hasPass);
    }

    void Unfold(bool isUnfolded)
    {
        _unfolded.SetActive(isUnfolded);
        _backgroundButton.SetActive(isUnfolded);
        _hideButton.SetActive(isUnfolded);
        _showButton.SetActive(!isUnfolded);
        Refresh();
    }

    void OfferPass()
    {
        if (Milestones.ById(_region!.MilestoneId) is not { } pass || pass.RewardPassOffer(Context) is not { } offer) return;
        Context.Popups.Open(
            new RegionPassPurchaseParameters(_region, offer, offer.Packs[0], pass.RewardsBetween(0, pass.Definition.MaxProgress, Context)));
    }

    void ShowTexts(MilestoneData pass, int waiting, bool hasPass)
    {
        _regionText.Value = $"{_region!.Ordering}";
        _headerText.Value = (pass.IsFinished ? "GUI1674" : "GUI1673").Translate("");
        _descriptionText.Value = !hasPass ? "quest_map.pass.more".Translate()
            : waiting > 0 ? "GUI1675".Translate(waiting)
            : pass.IsCollected ? "GUI1676".Translate()
            : $"{"GUI1550".Translate()} - {pass.GetNextRewardMark().Percent()}";
    }
}

public static class RegionPassEvents
{
    public readonly record struct OnRegionPassActivated(int RegionId) : IEvent;
}
