using Hollowmere.Models.RailBuilder;

namespace Hollowmere.Server;

/// <summary>
/// Ends the runs of minigames when the game starts. A run goes on if only the server is restarted, but a player who restarts the game has
/// left it.
/// </summary>
sealed class AbandonedRuns : Life
{
    public AbandonedRuns(GameServer _) { }

    public override void Begin(Player player, InitialData records)
    {
        if (records.Of<RailRushSessionData>() is { } rush) rush.IsStageInProgress = false;
        foreach (var train in records.Of<TrainTrisesSessionData>()?.Traintrises ?? []) train.WagonsLeft = 0;
        foreach (var board in records.Of<RailBuildersSessionData>()?.Railbuilders ?? [])
            (board.StageInProgress, board.MostRemaining) = (0, 0);
    }
}
