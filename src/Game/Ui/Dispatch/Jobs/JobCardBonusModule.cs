namespace Hollowmere.Ui;

/// <summary>
/// Shows what a job pays in addition if it is done in time, and whether this bonus is offered, running, earned or missed.
/// </summary>
public sealed class JobCardBonusModule : JobCardModule
{
    [Wire] RewardView _rewards = null!;
    [Wire] CountdownBehaviour _countdown = null!;
    [Wire] UiRect _mainHolder = null!, _expiredHolder = null!, _activeHolder = null!, _earnedHolder = null!;

    /// <summary>These four elements only exist on cards on which the player can start the time for the bonus.</summary>
    [Wire] RewardView? _offeredRewards;
    [Wire] UiRect? _inactiveHolder;
    [Wire] Text? _timeLimitText;
    [Wire] ButtonBehaviour? _button;

    /// <summary>Whether to hide the bonus once it can be collected: it is then shown with the rest of the pay.</summary>
    [Wire] bool _onlyWhileDue;

    public override void Init(JobData job)
    {
        bool isOffered = job.CanBeActivated();
        bool isMissed = !isOffered && job.HasBonusExpired(Context.ServerTime);
        bool isActive = !isOffered && !isMissed;
        bool isShown = job.HasBonus() && !(_onlyWhileDue && job.IsBonusCollectable(Context.ServerTime));
        _mainHolder.SetActive(isShown);
        if (!isShown) return;
        _inactiveHolder.SetActiveSafe(isOffered);
        _expiredHolder.SetActive(isMissed);
        _activeHolder.SetActive(isActive);
        _button?.Init(() => { if (job.CanBeActivated()) Context.ProcessCommand(new ActivateJobInput(job.JobLocationId)); });
        _timeLimitText.ShowIfNotEmptySafe(job.GetBonusDuration(Context.GameModel).Format(TimeSpanFormat.HighestNonZero));
        if (isOffered) Show(_offeredRewards, job.Bonus!.Reward);
        if (!isActive) return;
        Show(_rewards, job.Bonus!.Reward);
        _countdown.SetActive(!job.IsBonusAcquired());
        _earnedHolder.SetActive(job.IsBonusAcquired());
        if (!job.IsBonusAcquired()) _countdown.Init(job.Bonus.ExpiresAt, "");
    }

    static void Show(RewardView? view, Reward reward)
    {
        view?.Init(reward);
        view?.Boostify();
    }
}
