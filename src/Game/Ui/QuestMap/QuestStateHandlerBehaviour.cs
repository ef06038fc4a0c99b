namespace Hollowmere.Ui;

/// <summary>Shows the progress of a place or the reason why it is locked, and its reward.</summary>
public sealed class QuestStateHandlerBehaviour : Behaviour
{
    [Wire] Text _rewardText = null!, _obstacleText = null!;
    [Wire] ProgressBarFillAmountComponent _progressBar = null!;
    [Wire] CountdownBehaviour _countdown = null!;
    [Wire] RewardView _rewards = null!;
    [Wire] UiRect _progressPanel = null!, _completedPanel = null!, _lockedPanel = null!, _unknownReward = null!;

    public void Init(QuestSpot spot)
    {
        _progressPanel.SetActive(spot is { IsUnlocked: true, Progress.IsFinished: false });
        _completedPanel.SetActive(spot.Progress.IsFinished);
        _lockedPanel.SetActive(!spot.IsUnlocked);
        _progressBar.SetProgressImmediately(spot.Progress.Progress, spot.Progress.MaxProgress);
        _countdown.Stop();
        _obstacleText.Value = spot.NeedsLevel ? spot.Obstacle : "quest_map.earlier_first".Translate();
        if (spot.OpensAt is { } time) _countdown.Init(time, textPrefix: spot.NeedsLevel ? $"{spot.Obstacle} ·" : null);

        _rewardText.Value = (spot.Spot.Definition.PresentationLocaKey is { Length: > 0 } own ? own : "GUI020").Translate();
        _unknownReward.SetActive(spot.IsSecret);
        _rewards.Init(spot.IsSecret ? default : spot.Content.Reward);
    }
}
