using Hollowmere.Models.RailRush;
using SQLite;

namespace Hollowmere.Server;

/// <summary>A run of the rail rush is played in the game alone. Here it is only known when one may begin, and what none can score.</summary>
sealed class RushRules : Life
{
    readonly Dictionary<int, int> _most;

    public RushRules(GameServer server)
    {
        _most = server.Content.Get<ScoreRow>().ToDictionary(row => row.StageId, row => row.Most);
        Before<StartRailRushInput>((player, _) =>
            server.Options.IsDevelopment || !player.Model.Get<RailRushModel>().IsOnCooldown(player.Time + Player.Blur));
        Before<FinishRailRushInput>((_, run) => CanBe(run.StageId, run.Score));
        Before<FinishRailRushWithVideoInput>((_, run) => CanBe(run.StageId, run.Score));
    }

    bool CanBe(int stage, int score) => score >= 0 && score <= _most.GetValueOrDefault(stage);

    [Table("server_railrush_score")]
    sealed class ScoreRow
    {
        [Column("stage_id")] public int StageId { get; set; }
        [Column("most")] public int Most { get; set; }
    }
}
