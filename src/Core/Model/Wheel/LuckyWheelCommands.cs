namespace Hollowmere.Models.Wheel;

public readonly record struct LuckyWheelSpinData(int LuckyWheelDefinitionId) : ICommandInputData;

/// <summary>The server answers with the slot at which the wheel stops.</summary>
[Command("LuckyWheel:Spin", SendImmediately = true)]
public sealed class LuckyWheelSpin : CommandBase<GameModelContext, LuckyWheelSpinData>
{
    protected override ICommandOutputData? Execute(LuckyWheelSpinData input)
    {
        var wheels = Context.Get<LuckyWheelModel>();
        if (wheels.Get(input.LuckyWheelDefinitionId) is not { IsSpinning: false } wheel || !wheels.CanSpinLuckyWheel(wheel.Id))
            return null;
        wheel.IsSpinning = true;
        return CommandOutput.Server;
    }
}

public readonly record struct LuckyWheelRefreshData(int LuckyWheelDefinitionId) : ICommandInputData;

/// <summary>Requests the wheel's next period.</summary>
[Command("LuckyWheel:Refresh")]
public sealed class LuckyWheelRefresh : CommandBase<GameModelContext, LuckyWheelRefreshData>
{
    protected override ICommandOutputData? Execute(LuckyWheelRefreshData input)
    {
        var wheels = Context.Get<LuckyWheelModel>();
        if (wheels.Get(input.LuckyWheelDefinitionId) is not { IsWaitingForRefresh: false } wheel || !wheels.IsLuckyWheelExpired(wheel.Id))
            return null;
        wheel.IsWaitingForRefresh = true;
        Context.Get<MarketModel>().GetById(wheel.MarketId)?.RequestRefresh();
        return CommandOutput.Server;
    }
}

public readonly record struct LuckyWheelClaimRewardData(int LuckyWheelDefinitionId) : ICommandInputData;

/// <summary>Opens the chest that the spins have filled.</summary>
[Command("LuckyWheel:ClaimReward")]
public sealed class LuckyWheelClaimReward : CommandBase<GameModelContext, LuckyWheelClaimRewardData>
{
    protected override ICommandOutputData? Execute(LuckyWheelClaimRewardData input)
    {
        var wheels = Context.Get<LuckyWheelModel>();
        if (wheels.Get(input.LuckyWheelDefinitionId) is not { IsSpinning: false } wheel || !wheel.IsChestClaimable()) return null;
        wheels.ResetChestProgress(wheel.Id);
        Context.AddReward(wheel.Definition.Reward, RewardOptions.None);
        return CommandOutput.Server;
    }
}
