namespace Hollowmere.Server;

/// <summary>An event that comes round again begins anew: its tracks, its pass, its goods, its stories. What was reached comes as a gift.</summary>
sealed class Leftovers(GameServer server) : Life
{
    public override void ClearAway(Player player, InitialData records, EventDefinition gone)
    {
        T? Record<T>(string name) where T : class => records.GetValueOrDefault(name) as T;
        T? Row<T>(int id) where T : DefinitionBase, ISingleKeyDefinition, new() => server.Definitions.Find<T>(id);
        bool IsItsPlace(int place) => Row<JobLocationDefinition>(place)?.EventId == gone.Id;

        HashSet<int> unlocks = [gone.RewardPass.DeluxeUnlockId, .. gone.FactoryIds.Select(id => Row<FactoryDefinition>(id)?.UnlockedBy ?? 0)];
        var earned = Tracks.Close(player, records, gone.RewardPass.MilestoneIds)
            .Where(item => item.Id != ItemCategory.UnlockedContent || !unlocks.Contains(item.Value));
        LostProperty.Keep(player, records, earned, gone.PresentationData);
        Record<UnlockedContentsSessionData>("unlocked_contents")?.UnlockedContents.RemoveAll(unlock => unlocks.Contains(unlock.DefinitionId));
        Record<WarehouseSessionData>("warehouse")?.Articles.RemoveAll(article => Row<ArticleDefinition>(article.Id)?.EventId == gone.Id);
        Record<MarketsSessionData>("markets")?.Markets?.RemoveAll(market => market.DefinitionId == gone.MarketId);
        Record<ContractsSessionData>("contracts")?.Contracts.RemoveAll(contract => contract.ContractListId == gone.ContractListId);
        Record<ContractsSessionData>("contracts")?.ContractLists.RemoveAll(list => list.ContractListId == gone.ContractListId);
        Record<FactoriesSessionData>("factories")?.Factories.RemoveAll(factory => gone.FactoryIds.Contains(factory.DefinitionId));
        Record<JobsSessionData>("jobs")?.Jobs.RemoveAll(job => IsItsPlace(job.JobLocationId));
        Record<JobLocationSessionData>("job_locations")?.Lines.RemoveAll(line => IsItsPlace(line.JobLocationId));
        Record<RegionsSessionData>("regions")?.Quests?.RemoveAll(quest => IsItsPlace(quest.JobLocationId));
        Record<CalendarsSessionData>("calendars")?.Calendars.RemoveAll(calendar => calendar.CalendarId == gone.CalendarId);
        Record<TreasureHuntsSessionData>("treasure_hunt")?.TreasureHunts.RemoveAll(hunt => hunt.DefinitionId == gone.TreasureHuntId);
        Record<CommoditiesSessionData>("commodities")?.Commodities
            .RemoveAll(commodity => Row<CommodityDefinition>(commodity.DefinitionId)?.EventId == gone.Id);
    }
}
