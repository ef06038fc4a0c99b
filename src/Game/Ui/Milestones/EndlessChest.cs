namespace Hollowmere.Ui;

/// <summary>
/// The chest behind the last mark of a premium track. The track pays it again each time the player has earned a given number of points.
/// </summary>
public sealed class EndlessChest : RefreshingView, IVirtualLayoutElement<MilestoneEntry>
{
    [Wire] Button _button = null!;
    [Wire] RewardView _rewardView = null!;
    [Wire] Text _infoText = null!;
    [Wire] Text _amountInfoText = null!;
    [Wire] Text _amountText = null!;
    [Wire] ProgressBarFillAmountComponent _bar = null!;
    [Wire] UiRect _padlock = null!;
    [Wire] UiRect _readyFrame = null!;

    MilestoneEntry _entry;

    public Component Component => this;

    MilestoneData Track => _entry.Parameters.PremiumRewardPass!;
    bool IsLocked => Context.GetModel<IMilestoneModel>().IsLocked(Track, out _);

    /// <summary>The number of chests that one click collects, once the player has the pass.</summary>
    int Waiting => Math.Min(
        Track.GetUnclaimedChestCount(), Context.Definitions.GetSetting("reward_pass", GameSettingKey.EndlessChestMaxClaimCount));

    public bool IsHandled(MilestoneEntry data) => data.Milestone == MilestoneEntry.Chest;

    public void Init(MilestoneEntry data)
    {
        _entry = data;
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
        if (_entry.Tab?.Parameters.PremiumRewardPass?.PassDefinition is not { } pass) return;
        int count = Waiting;
        bool isOver = count == 0 && _entry.Parameters.HasEnded(Context.ServerTime);
        _rewardView.Init(pass.EndlessChestReward);
        _infoText.Value = "GUI1528".Translate(pass.EndlessChestProgress);
        _amountInfoText.Value = (isOver ? "GUI976" : count == 0 ? "GUI1531" : IsLocked ? "track.chests_wait" : "GUI196").Translate();
        _amountText.Value = count > 0 ? $"{count}x" : isOver ? "" : "track.mark".Translate(Track.NextChestAt());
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
        else if (count == 0 && _entry.Parameters.HasEnded(Context.ServerTime)) Context.Notifications.ShowTranslated("track.over");
        else if (count == 0)
            Context.Notifications.Show("GUI030".Translate(track.Definition.ArticleToCollect.NameLocaKey.Translate()));
        else Context.ShowWinning(
            track.PassDefinition!.EndlessChestReward, Transform.Center, Take, _entry.Parameters.TooltipHandler?.OnTurntableClosed, count);
    }
}

/// <summary>Announces the endless chest, which at first is far outside the visible part of the track.</summary>
public sealed class EndlessChestModule : MilestonesTabModuleBehaviour
{
    [Wire] Text _afterText = null!;
    [Wire] Text _againText = null!;

    public override void Show()
    {
        var pass = Parameters.PremiumRewardPass?.PassDefinition;
        this.SetActive(pass?.HasEndlessChest == true && !Parameters.HasEnded(Context.ServerTime));
        if (pass is null) return;
        _afterText.Value = "track.chest_after".Translate(Parameters.PremiumRewardPass!.Definition.MaxProgress);
        _againText.Value = "track.chest_again".Translate(pass.EndlessChestProgress);
    }
}
