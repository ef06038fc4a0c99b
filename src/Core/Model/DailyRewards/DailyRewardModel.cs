namespace Hollowmere.Models.DailyRewards;

public interface IDailyRewardModel : IReadOnlyModel
{
    /// <summary>Returns null if the server has sent none. The next day's reward only arrives at the next start of the game.</summary>
    DailyRewardData? GetData();
}

[Model("daily_reward")]
public sealed class DailyRewardModel : ModelBase<DailyRewardSessionData>, IDailyRewardModel
{
    DailyRewardData? _rewardData;

    protected override void Init(DailyRewardSessionData? initialData)
    {
        if (initialData is null) return;
        var (pool, day) = (initialData.PoolId, initialData.Day);
        _rewardData = new DailyRewardData(
            initialData, Context.Definitions.Find<DailyRewardDefinition>(row => row.PoolId == pool && row.Day == day));
    }

    public override DailyRewardSessionData Export() => _rewardData?.Export() ?? new();
    public DailyRewardData? GetData() => _rewardData;

    public void Claim()
    {
        _rewardData?.SetExpired();
        TriggerEvent(new DailyRewardEvents.OnDailyRewardClaimed());
    }
}

public static class DailyRewardEvents
{
    /// <summary>Raised at once, while most events wait for the next tick.</summary>
    public readonly record struct OnDailyRewardClaimed : IEvent;
}
