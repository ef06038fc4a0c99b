namespace Hollowmere.Models.Wheel;

/// <summary>The player's lucky wheels. Wheels that require a higher level are treated as if they did not exist.</summary>
public interface ILuckyWheelModel : IReadOnlyModel
{
    LuckyWheelData? Get(int id);
    LuckyWheelData? GetByMarketId(string marketId);
    bool IsLuckyWheelExpired(int id);
}

public static class LuckyWheelEvents
{
    public readonly record struct OnLuckyWheelChanged(int LuckyWheelId) : IEvent;
    public readonly record struct OnLuckyWheelRewardReceived(string MarketId, int Slot) : IEvent;
}

/// <summary>Counts the spins of lucky wheels. Where a wheel stops is decided by the server alone.</summary>
[Model("lucky_wheels")]
public sealed class LuckyWheelModel : ModelBase<LuckyWheelsSessionData>, ILuckyWheelModel
{
    readonly Dictionary<int, LuckyWheelData> _luckyWheels = [];
    readonly Dictionary<string, int> _marketToLuckyWheel = [];

    protected override void Init(LuckyWheelsSessionData? initialData)
    {
        foreach (var wheel in initialData?.Luckywheels ?? []) Store(wheel);
    }

    public override LuckyWheelsSessionData Export() => new() { Luckywheels = [.. _luckyWheels.Values.Select(wheel => wheel.Export())] };

    public LuckyWheelData? Get(int id) =>
        _luckyWheels.TryGetValue(id, out var wheel) && Context.Get<PlayerModel>().Level >= wheel.Definition.LevelFrom ? wheel : null;

    public LuckyWheelData? GetByMarketId(string marketId) => _marketToLuckyWheel.TryGetValue(marketId, out int id) ? Get(id) : null;

    public bool IsLuckyWheelExpired(int id) =>
        Context.Get<MarketModel>().GetById(Get(id)?.MarketId)?.HasExpired(Context.ServerTime) == true;

    public bool CanSpinLuckyWheel(int id) => Get(id)?.CanSpin(Context.ServerTime) == true && !IsLuckyWheelExpired(id);

    /// <summary>Counts a spin. The caller grants the reward.</summary>
    public void ChooseRewardSlot(string marketId, int slotId, DateTime nextSpinAvailableAt)
    {
        if (GetByMarketId(marketId) is not { } wheel) return;
        wheel.SpinCount++;
        wheel.ChestProgress++;
        // Calculated from the server's time, because its answer may arrive late.
        wheel.LastSpinAt = nextSpinAvailableAt - wheel.SetupDefinition.CooldownDuration;
        (wheel.NextSpinAvailableAt, wheel.IsSpinning) = (nextSpinAvailableAt, false);
        TriggerEventAsync(new LuckyWheelEvents.OnLuckyWheelRewardReceived(marketId, slotId));
    }

    public void ResetChestProgress(int luckyWheelId) => _luckyWheels.GetValueOrDefault(luckyWheelId)?.ChestProgress = 0;

    /// <summary>Replaces the wheel, or adds it.</summary>
    public void Update(LuckyWheelSessionData luckyWheelData)
    {
        if (Store(luckyWheelData)) TriggerEventAsync(new LuckyWheelEvents.OnLuckyWheelChanged(luckyWheelData.DefinitionId));
    }

    bool Store(LuckyWheelSessionData record)
    {
        int id = record.DefinitionId;
        if (FindFault(record) is { } fault)
        {
            Log.Error(fault);
            return false;
        }
        if (_luckyWheels.GetValueOrDefault(id)?.MarketId is { } oldMarket) _marketToLuckyWheel.Remove(oldMarket);
        _luckyWheels[id] = new(record, Context.Definitions);
        if (!string.IsNullOrEmpty(record.MarketId)) _marketToLuckyWheel[record.MarketId] = id;
        return true;
    }

    string? FindFault(LuckyWheelSessionData record) =>
        Context.Definitions.Find<LuckyWheelDefinition>(record.DefinitionId) is null
            ? $"Could not find Lucky Wheel definition [id = {record.DefinitionId}]"
        : Context.Definitions.Find<LuckyWheelSetupDefinition>(record.SetupDefinitionId) is null
            ? $"Could not find Lucky Wheel Setup definition [id = {record.SetupDefinitionId}] for Lucky Wheel [id = {record.DefinitionId}]"
        : null;
}
