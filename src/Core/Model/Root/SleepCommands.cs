namespace Hollowmere.Models;

/// <summary>The player has left the game, which keeps running.</summary>
public sealed record GameSleepInputData : ICommandInputData;

/// <summary>The player is back.</summary>
public sealed record GameWakeUpInputData : ICommandInputData;

[Command("Game:Sleep", SendImmediately = true)]
public sealed class GameSleepCommand : EmptyCommand<GameModelContext, GameSleepInputData>;

[Command("Game:WakeUp")]
public sealed class GameWakeUpCommand : EmptyCommand<GameModelContext, GameWakeUpInputData>;
