namespace Hollowmere.Models.Player;

public sealed class PlayerReceivedData : ICommandData
{
    public string StorageId { get; set; } = "";
    public PlayerData Data { get; set; } = null!;
}

/// <summary>Announces another player's profile. The model does not keep it.</summary>
[BackendCommand("Player:Update")]
public sealed class PlayerReceived : BackendCommandBase<GameModelContext, PlayerReceivedData>
{
    protected override void Execute(PlayerReceivedData data) =>
        Context.EventAggregator.TriggerAsync(new PlayerEvents.OnPlayerReceived(data.StorageId, data.Data, Temporary: false));
}

[MappedData]
public sealed class UpdateNameData : ICommandData
{
    public string PlayerName { get; set; } = "";
}

[BackendCommand("Player:UpdateName")]
public sealed class UpdatePlayerNameCommand : BackendCommandBase<GameModelContext, UpdateNameData>
{
    protected override void Execute(UpdateNameData data) => Context.Get<PlayerModel>().SetPlayerName(data.PlayerName);
}

public sealed class CompanyValueChangeData : ICommandData
{
    public int Value { get; set; }
}

[BackendCommand("PlayerCompany:ChangeValue")]
public sealed class CompanyValueChangeCommand : BackendCommandBase<GameModelContext, CompanyValueChangeData>
{
    protected override void Execute(CompanyValueChangeData data) => Context.Get<PlayerModel>().SetCompanyValue(data.Value);
}

public sealed class CompanyStatsChangeData : ICommandData
{
    /// <summary>The statistic that has changed.</summary>
    public CompanyStatSessionData Stats { get; set; } = new();
}

[BackendCommand("PlayerCompany:Stats:Change")]
public sealed class CompanyStatsChangeCommand : BackendCommandBase<GameModelContext, CompanyStatsChangeData>
{
    protected override void Execute(CompanyStatsChangeData data) => Context.Get<PlayerModel>().SetCompanyStats(data.Stats);
}
