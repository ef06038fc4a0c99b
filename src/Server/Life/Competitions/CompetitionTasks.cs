namespace Hollowmere.Server;

/// <summary>A competition of tasks always has a few of them open, each of another kind. Their rewards are its points.</summary>
sealed class CompetitionTasks(GameServer server) : TaskGiver
{
    const int Open = 4;

    readonly ILookup<string?, TaskRow> _rows = server.Content.Get<TaskRow>().ToLookup(string? (row) => row.ListType);

    public override void Tend(Player player)
    {
        foreach (var competition in player.Model.Get<CompetitionModel>().All)
            if (_rows.Contains(competition.RelatedTaskListId) && !competition.Activity.HasEnded(player.Time)) Fill(player, competition);
    }

    void Fill(Player player, CompetitionData competition)
    {
        while (player.Model.Get<TaskListModel>().Get(competition.Id)?.Tasks is not { Count: >= Open })
        {
            if (Draw(player, competition.Id, _rows[competition.RelatedTaskListId], player.Chance["competition tasks"]) is not { } next) return;
            player.Send(new NewTaskReceivedData
            {
                TaskListId = competition.Id,
                TaskListType = next.ListType,
                AvailableFrom = competition.Activity.StartsAt,
                AvailableTo = competition.Activity.EndsAt,
                Task = next.Make(),
            });
        }
    }
}
