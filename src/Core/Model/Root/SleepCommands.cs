namespace Hollowmere.Models;

/// <summary>The player has left the game, which keeps running.</summary>
public sealed record GameSleepInputData : ICommandInputData;

/// <summary>The player is back.</summary>
public sealed record GameWakeUpInputData : ICommandInputData;

[Command("Game:Sleep", SendImmediately = true)]
public sealed class GameSleepCommand : EmptyCommand<GameModelContext, GameSleepInputData>;

/// <summary>
/// Sent at once: if the player has meanwhile played in another window, this one can't go on, and they must learn that before they click.
/// </summary>
[Command("Game:WakeUp", SendImmediately = true)]
public sealed class GameWakeUpCommand : EmptyCommand<GameModelContext, GameWakeUpInputData>;
