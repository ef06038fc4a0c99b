namespace Hollowmere.Server;

/// <summary>A competition of tasks always has a few of them open, each of another kind. Their rewards are its points.</summary>
sealed class CompetitionTasks(GameServer server) : Life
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
        int level = player.Model.Get<PlayerModel>().Level;
        while ((player.Model.Get<TaskListModel>().Get(competition.Id)?.Tasks ?? []) is { Count: < Open } open)
        {
            var fitting =
                _rows[competition.RelatedTaskListId].Where(row => row.LevelFrom <= level && open.All(task => task.Type != row.Action));
            if (Draw.One(player.Chance["competition tasks"], [.. fitting], row => row.Weight) is not { } next) return;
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
