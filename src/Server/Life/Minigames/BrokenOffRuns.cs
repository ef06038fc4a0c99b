using Hollowmere.Models.RailBuilder;

namespace Hollowmere.Server;

/// <summary>
/// A run of a minigame outlives the server, which may come back in its midst, but not the game: whoever starts that anew has left the run.
/// </summary>
sealed class BrokenOffRuns : Life
{
    public BrokenOffRuns(GameServer _) { }

    public override void Begin(Player player, InitialData records)
    {
        if (records.Of<RailRushSessionData>() is { } rush) rush.IsStageInProgress = false;
        foreach (var train in records.Of<TrainTrisesSessionData>()?.Traintrises ?? []) train.WagonsLeft = 0;
        foreach (var board in records.Of<RailBuildersSessionData>()?.Railbuilders ?? [])
            (board.StageInProgress, board.MostRemaining) = (0, 0);
    }
}
