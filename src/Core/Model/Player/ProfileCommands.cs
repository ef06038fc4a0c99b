namespace Hollowmere.Models.Player;

public readonly record struct PlayerChangeAvatarInput(int AvatarId) : ICommandInputData;

[Command("Player:ChangeAvatar")]
public sealed class PlayerChangeAvatarCommand : CommandBase<GameModelContext, PlayerChangeAvatarInput>
{
    protected override ICommandOutputData? Execute(PlayerChangeAvatarInput input) =>
        Context.Get<PlayerModel>().TrySetPlayerAvatar(input.AvatarId) ? CommandOutput.Server : null;
}

/// <summary>The name changes once the server has accepted it.</summary>
[AsyncCommand("Player:ChangeName")]
public readonly record struct PlayerChangeNameInput(string PlayerName) : ICommandInputData;

/// <summary>Records in the cloud that the player is active.</summary>
public readonly record struct RecordActivityInput : ICommandInputData;

/// <summary>Asks the cloud for another player's profile.</summary>
public readonly record struct RequestPlayerInput(string StorageId) : ICommandInputData;

/// <summary>Asks the cloud for players of that name.</summary>
public readonly record struct QueryPlayersInput(string Name) : ICommandInputData;
