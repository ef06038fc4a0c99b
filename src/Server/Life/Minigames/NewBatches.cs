using Hollowmere.Models.RailBuilder;

namespace Hollowmere.Server;

/// <summary>Draws the stages of the rail builder, batch after batch.</summary>
sealed class NewBatches : Life
{
    readonly IReadOnlyList<BatchRow> _batches;
    readonly List<RailBuilderStageDefinition> _stages;

    public NewBatches(GameServer server) =>
        (_batches, _stages) = (server.Content.Get<BatchRow>(), server.Definitions.Get<RailBuilderStageDefinition>() ?? []);

    /// <summary>Returns the reward of the last batch if the player has completed the batch, but not collected the reward.</summary>
    public override IEnumerable<Item> RemoveEvent(Player player, InitialData records, EventDefinition gone)
    {
        var boards = records.Of<RailBuildersSessionData>()?.Railbuilders;
        if (boards?.Find(data => data.DefinitionId == gone.RailBuilderId) is not { } board) return [];
        boards.Remove(board);
        return board.IsCurrentStageFinished && board.CurrentStageOrdering == board.Stages.Count
            && player.Server.Definitions.Find<RailBuilderBatchDefinition>(board.BatchDefinitionId) is { } line
            ? line.Rewards
            : [];
    }

    /// <summary>
    /// Sends the next batch with the answer to the claim of the last one. Later would be too late, since no saved record tells that a batch
    /// was claimed.
    /// </summary>
    public override void Replenish(Player player)
    {
        foreach (int id in player.Events().Select(data => data.Definition.RailBuilderId).Where(id => id != 0))
        {
            var known = player.Model.Get<RailBuilderModel>().ById(id);
            if (known is { Batch.IsRewardClaimed: false }) continue;
            var definition = player.Model.Definitions.Get<RailBuilderDefinition>(id);
            player.GiveFirstTickets(definition.Price);
            var stages = DrawStages(player, definition.BatchAfter(known?.Batch.Definition)!, known?.Batch.Stages ?? []);
            player.Send(new NewRailBuilderBatchData { Railbuilder = new() { DefinitionId = id, Stages = stages } });
        }
    }

    /// <summary>Draws the stages of a batch. No stage comes twice in it, or in two batches in a row, as long as there are others.</summary>
    List<RailBuilderStageData> DrawStages(Player player, RailBuilderBatchDefinition batch, IReadOnlyList<RailBuilderStageData> last)
    {
        var drawn = new List<RailBuilderStageData>();
        foreach (int difficulty in DefinitionUtils.ParseInts(_batches.First(row => row.BatchId == batch.Id).Difficulties, ';'))
        {
            var fitting = _stages.FindAll(stage => stage.Difficulty == difficulty);
            var fresh = fitting.FindAll(stage => !drawn.Concat(last).Any(played => played.DefinitionId == stage.Id));
            drawn.Add(new(drawn.Count + 1,
                Draw.One(player.Chance["rail builder"], fresh.Count > 0 ? fresh : fitting, stage => stage.Weight)!.Id));
        }
        return drawn;
    }

    [Table("server_railbuilder_batch")]
    sealed class BatchRow
    {
        [Column("batch_id")] public int BatchId { get; set; }
        [Column("difficulties")] public string Difficulties { get; set; } = "";
    }
}
