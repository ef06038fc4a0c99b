namespace Hollowmere.Server;

/// <summary>A region's track goes from 0 to 100: how much of its quests is done.</summary>
sealed class RegionPasses(GameServer server) : Life
{
    static readonly DateTime Never = new(2099, 12, 31, 0, 0, 0, DateTimeKind.Utc);

    readonly List<RegionDefinition> _regions = server.Definitions.Get<RegionDefinition>()!.FindAll(region => region.HasMilestone);
    readonly List<OfferSpecialDefinition> _offers =
        server.Definitions.Get<OfferSpecialDefinition>()!.FindAll(offer => offer.Metadata.IsRewardPass);
    readonly ILookup<int, RegionQuestDefinition> _quests = server.Definitions.Get<RegionQuestDefinition>()!
        .ToLookup(quest => quest.RegionId);

    public override void Replenish(Player player)
    {
        foreach (var region in _regions)
        {
            Offer(player, region);
            int percent = Done(player, region.Id);
            if (player.Model.Get<MilestoneModel>().ById(region.MilestoneId)!.Progress < percent)
                player.Send(new MilestoneChangedData { MilestoneId = region.MilestoneId, MilestoneProgress = percent });
        }
    }

    /// <summary>Offers a region's pass, if it is not free, from the day on which the region opens.</summary>
    void Offer(Player player, RegionDefinition region)
    {
        string note = $"pass of {region.Id}";
        if (player.Model.Get<PlayerModel>().Level < region.LevelFrom || player.Notes[note] != 0) return;
        if (_offers.Find(offer => offer.Metadata.UnlockedMilestoneId == region.MilestoneId) is not { } pass) return;
        player.Notes[note] = pass.Id;
        player.Send(SpecialOffers.Make(player, pass.Id, Never));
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
