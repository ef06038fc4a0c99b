namespace Hollowmere.Models.Jobs;

public sealed partial class JobData
{
    public bool IsLocked(DateTime time) => time < UnlocksAt;

    /// <summary>
    /// Whether everything has been delivered. Always false for a job that needs no deliveries (<see cref="Articles.Free"/>): the server
    /// ends such a job.
    /// </summary>
    public bool IsFinished() => RequiredArticle.Id != Articles.Free && Progress >= RequiredArticle.Amount;

    public bool IsCollectable(DateTime time) => IsFinished() && time >= CollectableFrom;
    public int GetRemainingAmount() => Math.Max(RequiredArticle.Amount - Progress, 0);
    public Article GetRemaining() => RequiredArticle.WithAmount(GetRemainingAmount());
    public bool IsReplaceable() => Progress == 0;

    /// <summary>
    /// Whether the job is over. Once something has been delivered, the job stays even after its place has closed, but not beyond its own
    /// end.
    /// </summary>
    public bool HasExpired(IGameModelContext context)
    {
        var now = context.ServerTime;
        return (Progress == 0 && IsOver(JobLocation.AvailableTo, now)) || IsOver(ExpiresAt, now);
    }

    public bool HasBonus() => Bonus is { } bonus && !bonus.Reward.IsEmpty() && JobType.HasBonusReward;
    public bool CanBeActivated() => JobType.HasBonusReward && Bonus is { } bonus && bonus.ExpiresAt == DateTime.MinValue;

    /// <summary>Also true if the timer was never started, so check <see cref="CanBeActivated"/> first.</summary>
    public bool HasBonusExpired(DateTime time) => Bonus is { } bonus && bonus.ExpiresAt < (IsFinished() ? CompletedAt : time);

    /// <summary>Whether the timer is running, so that the bonus can still be earned.</summary>
    public bool IsBonusWithinReach(DateTime time) => HasBonus() && !CanBeActivated() && !IsFinished() && !HasBonusExpired(time);

    public bool IsBonusAcquired() => IsFinished() && Bonus is { } bonus && bonus.ExpiresAt >= CompletedAt;
    public bool IsBonusCollectable(DateTime time) => HasBonus() && IsCollectable(time) && IsBonusAcquired();

    /// <summary>Returns what collecting the job would pay now, without boosts.</summary>
    public Reward GetPay(DateTime time) => IsBonusCollectable(time) ? new Reward(Reward.Concat(Bonus!.Reward)) : Reward;

    /// <summary>Whether the job needs no deliveries and only waits for its timer, after which the server ends it.</summary>
    public bool IsWaitingForUpdate() =>
        RequiredArticle.Id == Articles.Free && JobType.HasBonusReward && Bonus is { } bonus && bonus.ExpiresAt != DateTime.MinValue;

    /// <summary>Marks the job as finished now. The reward can be collected when the train is back.</summary>
    public void SetCollectableFromNow(DateTime time, double boostedDuration)
    {
        CompletedAt = time;
        CollectableFrom = time + TrainRoute.TripDuration(TravelDuration, boostedDuration);
    }

    public void ForceCollectable(DateTime time) => CollectableFrom = time;

    public void SetBonusExpirationTime(DateTime time)
    {
        if (Bonus is { } bonus) bonus.ExpiresAt = time;
    }

    public void AddProgress(int articleAmount) => Progress += articleAmount;

    static bool IsOver(DateTime end, DateTime now) => end != DateTime.MinValue && end < now;
}
