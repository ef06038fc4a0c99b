using Hollowmere.Models.Milestones;
using Hollowmere.Models.Regions;

namespace Hollowmere.Server;

/// <summary>A region's track goes from 0 to 100: how much of its quests is done.</summary>
sealed class RegionPasses(GameServer server) : Life
{
    readonly List<RegionDefinition> _regions = server.Definitions.Get<RegionDefinition>()!.FindAll(region => region.HasMilestone);
    readonly ILookup<int, RegionQuestDefinition> _quests = server.Definitions.Get<RegionQuestDefinition>()!
        .ToLookup(quest => quest.RegionId);

    public override void Tend(Player player)
    {
        foreach (var region in _regions)
        {
            int percent = Done(player, region.Id);
            if (player.Model.Get<MilestoneModel>().ById(region.MilestoneId)!.Progress < percent)
                player.Send(new MilestoneChangedData { MilestoneId = region.MilestoneId, MilestoneProgress = percent });
        }
    }

    int Done(Player player, int region)
    {
        double done = 0, all = 0;
        foreach (var row in _quests[region])
        {
            var quest = player.Model.Get<RegionModel>().GetQuest(row.JobLocationId)!;
            all += row.Weight;
            done += (double)row.Weight * quest.CurrentProgress / quest.MaxProgress;
        }
        return all == 0 ? 0 : (int)(100 * done / all);
    }
}
