namespace Hollowmere.Ui;

/// <summary>
/// The chest behind the last mark of a premium track. The track pays it again each time the player has earned a given number of points.
/// </summary>
public sealed class EndlessChest : RefreshingView
{
    [Wire] Button _button = null!;

    /// <summary>Shows what a container in the chest may hold. Hidden if there is none.</summary>
    [Wire] Button _infoButton = null!;
    [Wire] RewardView _rewardView = null!;
    [Wire] Text _infoText = null!;
    [Wire] Text _amountInfoText = null!;
    [Wire] Text _amountText = null!;

    /// <summary>The picture of the points, shown beside the mark of the next chest.</summary>
    [Wire] Image _pointsImage = null!;
    [Wire] ProgressBarFillAmountComponent _bar = null!;
    [Wire] UiRect _padlock = null!;
    [Wire] UiRect _readyFrame = null!;

    /// <summary>Has the colours of the player's tier.</summary>
    [Wire] VerticalGradient _gradient = null!;
    [Wire] EventPassSettings _settings = null!;

    int _milestoneId;
    MilestoneTooltipHandler? _tooltipHandler;

    MilestoneData Track => Context.GetModel<IMilestoneModel>().ById(_milestoneId)!;
    bool IsLocked => Context.GetModel<IMilestoneModel>().IsLocked(Track, out _);

    /// <summary>The number of chests that one click collects, once the player has the pass.</summary>
    int Waiting => Math.Min(
        Track.GetUnclaimedChestCount(), Context.Definitions.GetSetting("reward_pass", GameSettingKey.EndlessChestMaxClaimCount));

    /// <param name="milestoneId">The premium track.</param>
    /// <param name="tooltipHandler">Leads back to the track when the turntable closes.</param>
    public void Init(int milestoneId, MilestoneTooltipHandler? tooltipHandler)
    {
        (_milestoneId, _tooltipHandler) = (milestoneId, tooltipHandler);
        _button.SetOnClickListener(Claim);
        Refresh();
    }

    protected override void WhenCreated()
    {
        RefreshOn<MilestoneEvents.OnEndlessChestClaimed>();
        RefreshOn<MilestoneEvents.OnMilestoneProgressChanged>();
        RefreshOn<UnlockedContentEvents.OnUnlockClaimed>();
    }

    protected override void Refresh()
    {
        if (_milestoneId == 0 || Track.PassDefinition is not { } pass) return;
        int count = Waiting;
        bool isOver = count == 0 && Track.IsOver(Context);
        var ground = _settings.BackgroundGradient(Track.PassType(Context), RewardPassType.Premium);
        _gradient.SetColors(ground.From, ground.To);
        _rewardView.Init(pass.EndlessChestReward);
        _infoButton.SetActive(pass.EndlessChestReward.Any(static item => item.Id is ItemCategory.Container or ItemCategory.RewardPool));
        _infoButton.SetOnClickListener(() => Context.Popups.Open(new ContainerDropsParameters(pass.EndlessChestReward)));
        _infoText.Value = "GUI1528".Translate(pass.EndlessChestProgress);
        _amountInfoText.Value = (isOver ? "GUI976" : count == 0 ? "GUI1531" : IsLocked ? "track.chests_wait" : "GUI196").Translate();
        _amountText.Value = count > 0 ? $"{count}x" : isOver ? "" : "track.mark".Translate(Track.NextChestAt());
        Context.Assets.LoadArticleSprite(_pointsImage, Track.Definition.ArticleToCollect.Id);
        _pointsImage.SetActive(count == 0 && !isOver);
        _bar.SetProgress(pass.EndlessChestProgress - (Track.NextChestAt() - Track.Progress), pass.EndlessChestProgress);
        _padlock.SetActive(IsLocked);
        _readyFrame.SetActive(count > 0 && !IsLocked);
    }

    void Claim()
    {
        var (count, track) = (Waiting, Track);
        void Take()
        {
            for (int i = 0; i < count; i++) Context.ProcessCommand(new CollectEndlessChestParameters(track.Id));
        }

        if (IsLocked) Context.Notifications.ShowTranslated("GUI769");
        else if (count == 0 && track.IsOver(Context)) Context.Notifications.ShowTranslated("track.over");
        else if (count == 0)
            Context.Notifications.Show("GUI030".Translate(track.Definition.ArticleToCollect.NameLocaKey.Translate()));
        else Context.ShowWinning(
            track.PassDefinition!.EndlessChestReward, Transform.Center, Take, _tooltipHandler?.OnTurntableClosed, count);
    }
}

/// <summary>
/// Shows the endless chest behind the last mark, and announces it at the beginning of the track, from where it is out of sight.
/// </summary>
public sealed class EndlessChestModule : MilestonesTabModuleBehaviour
{
    [Wire] EndlessChest _chest = null!;

    /// <summary>What the list scrolls. The chest stands in its padding.</summary>
    [Wire] Row _content = null!;
    [Wire] Text _afterText = null!;
    [Wire] Text _againText = null!;

    public override void Show()
    {
        var pass = Parameters.PremiumRewardPass?.PassDefinition;
        ApplySettings(pass?.HasEndlessChest == true);
        this.SetActive(pass?.HasEndlessChest == true && !Parameters.HasEnded(Context.ServerTime));
        if (pass?.HasEndlessChest != true) return;
        _chest.Init(Parameters.PremiumRewardPass!.Id, Parameters.TooltipHandler);
        _afterText.Value = "track.chest_after".Translate(Parameters.PremiumRewardPass.Definition.MaxProgress);
        _againText.Value = "track.chest_again".Translate(pass.EndlessChestProgress);
    }

    void ApplySettings(bool hasChest)
    {
        _chest.SetActive(hasChest);
        _content.Pad = _content.Pad with { Right = _content.Pad.Left + (hasChest ? _chest.Object.Rect!.Size.X + _content.Gap : 0) };
    }
}
