namespace Hollowmere.Server;

/// <summary>Raises the progress of each place's quest to the number of chapters that the place's story has told.</summary>
sealed class RegionQuests(GameServer server) : Life
{
    readonly List<RegionQuestDefinition> _quests = server.Definitions.Get<RegionQuestDefinition>()!;

    public override void Replenish(Player player)
    {
        var regions = player.Model.Get<RegionModel>();
        foreach (var quest in _quests)
        {
            int told = CountToldChapters(player, quest.JobLocationId);
            if (regions.GetQuest(quest.JobLocationId) is { } known && known.Progress < told)
                player.Send(new RegionQuestChangedData
                {
                    Quest = new() { JobLocationId = known.QuestId, Progress = told, Milestone = known.Milestone },
                });
        }
    }

    /// <summary>Returns how many chapters of a place's story the player has completed.</summary>
    public static int CountToldChapters(Player player, int place) => player.Model.Get<JobLocationModel>().GetLine(place) switch
    {
        { Sequence: > 0 } => player.Model.Definitions.Get<JobLocationDefinition>(place).MaxLevel,
        { Level: var next } => next - 1,
        null => 0,
    };
}
