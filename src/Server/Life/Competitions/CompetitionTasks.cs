namespace Hollowmere.Server;

/// <summary>
/// Keeps a few tasks of different kinds open in each competition of tasks. The rewards of the tasks are the competition's points.
/// </summary>
sealed class CompetitionTasks(GameServer server) : TaskGenerator
{
    const int Open = 4;

    readonly ILookup<string?, TaskRow> _rows = server.Content.Get<TaskRow>().ToLookup(string? (row) => row.ListType);

    public override void Replenish(Player player)
    {
        foreach (var competition in player.Model.Get<CompetitionModel>().All.Where(one => _rows.Contains(one.RelatedTaskListId)))
            if (!competition.Activity.HasEnded(player.Time)) Fill(player, competition);
            else if (IsUnpaid(competition.Export())) CountLast(player, competition);
    }

    /// <summary>Whether the player takes part and has no reward yet, so that the competition's task list is still needed.</summary>
    public static bool IsUnpaid(CompetitionSessionData run) => run is { EnrolledAt: not null, HasReceivedReward: false };

    /// <summary>Returns the points of finished tasks that the player has not collected.</summary>
    public static int CountLeft(CompetitionDefinition definition, TaskListSessionData? list) =>
        list?.Tasks.Where(task => !task.IsCollected && task.Progress >= task.RequiredProgress).SelectMany(task => task.Reward)
            .Where(item => item.Id == ItemCategory.Article && item.Value == definition.RequiredArticleId).Sum(item => item.Amount) ?? 0;

    /// <summary>Counts finished tasks that were not collected in time towards the final place. The prize follows at once.</summary>
    static void CountLast(Player player, CompetitionData competition)
    {
        int points = CountLeft(competition.Definition, player.Model.Get<TaskListModel>().Get(competition.Id)?.Export());
        if (points == 0) return;
        var row = Standings.RowOf(player, (competition.Progress?.Progress ?? 0) + points, competition.Activity.EndsAt);
        row.LeaderboardGroupId = competition.Scope;
        player.Send(new PlayerProgressUpdatedData { LeaderBoardId = competition.Id, ProgressData = row });
    }

    void Fill(Player player, CompetitionData competition)
    {
        while (player.Model.Get<TaskListModel>().Get(competition.Id)?.Tasks is not { Count: >= Open })
        {
            if (Draw(player, competition.Id, _rows[competition.RelatedTaskListId], player.Chance["competition tasks"]) is not { } next)
                return;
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
