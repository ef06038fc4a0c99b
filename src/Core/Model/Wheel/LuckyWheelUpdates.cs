namespace Hollowmere.Models.Wheel;

public sealed class LuckyWheelSpinRewardSlotData : ICommandData
{
    public string MarketId { get; set; } = "";
    public DateTime NextSpinAvailableAt { get; set; }
    public int Slot { get; set; }
}

/// <summary>Grants the reward of the offer at which the wheel has stopped, without buying it.</summary>
[BackendCommand("LuckyWheel:SpinRewardSlot")]
public sealed class LuckyWheelSpinRewardSlot : BackendCommandBase<GameModelContext, LuckyWheelSpinRewardSlotData>
{
    protected override void Execute(LuckyWheelSpinRewardSlotData data)
    {
        if (Context.Get<MarketModel>().GetById(data.MarketId)?.GetOffer(data.Slot) is not { } offer) return;
        Context.AddReward(offer.Reward, RewardOptions.None);
        Context.Get<LuckyWheelModel>().ChooseRewardSlot(data.MarketId, data.Slot, data.NextSpinAvailableAt);
    }
}

public sealed class LuckyWheelUpdateData : ICommandData
{
    public LuckyWheelSessionData? LuckyWheel { get; set; }
}

[BackendCommand("LuckyWheel:Update")]
public sealed class LuckyWheelUpdate : BackendCommandBase<GameModelContext, LuckyWheelUpdateData>
{
    protected override void Execute(LuckyWheelUpdateData data)
    {
        if (data.LuckyWheel is { } wheel) Context.Get<LuckyWheelModel>().Update(wheel);
    }
}
