namespace Hollowmere.Ui;

/// <summary>Shows, beside a track without a pass, the prize at its end and the progress towards it.</summary>
public sealed class LastPrizeCard : MilestonesTabModuleBehaviour
{
    [Wire] Image _prize = null!;
    [Wire] Text _nameText = null!;
    [Wire] Text _progressText = null!;
    [Wire] ProgressBarFillAmountComponent _progressBar = null!;

    public override void Show()
    {
        this.SetActive(Parameters is { PremiumRewardPass: null, FreeRewardPass: not null });
        if (!Object.Active) return;
        Context.Assets.LoadSprite(_prize, Parameters.FreeRewardPass!.RewardDefinitions[^1].Reward.First(), out var prize);
        _nameText.Value = (prize.Name ?? "").Translate();
        Refresh();
        RegisterEvent<MilestoneEvents.OnMilestoneProgressChanged>(OnProgressChanged);
    }

    void Refresh()
    {
        var track = Parameters.FreeRewardPass!;
        int end = track.RewardDefinitions[^1].MarkAmount, reached = Math.Min(track.Progress, end);
        _progressText.Value = "track.of_all".Translate(reached, end);
        _progressBar.SetProgress(reached, end);
        Tab.ProgressVisual.Show(_progressBar.Get<Slider>()!);
    }

    void OnProgressChanged(MilestoneEvents.OnMilestoneProgressChanged e)
    {
        if (e.MilestoneData.Id == Parameters.Passes.FreeId) ScheduleOnNextTick(Refresh);
    }
}
