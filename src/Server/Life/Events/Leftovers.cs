/*
 * Strips a player's stored records of what belongs to one event and returns the items still owed
 * for it. ClearAway first collects the rewards of finished jobs and the articles of unfinished
 * factory orders, then deletes the event's entries record by record. The order matters, because
 * both collections are read from lists that the deletions empty. Entries are matched either by an
 * id that the event definition names or by looking up their own definition and comparing its
 * event.
 */
namespace Hollowmere.Server;

/// <summary>
/// An event that comes round again begins anew: its pass, its goods, its stories. Finished jobs are still paid, and the goods of
/// orders that its works never made come back.
/// </summary>
sealed class Leftovers(GameServer server) : Life
{
    /// <summary>What opens something that is there for this event alone.</summary>
    public static HashSet<int> UnlocksOf(GameServer server, EventDefinition gone) =>
        [gone.RewardPass.DeluxeUnlockId, .. gone.FactoryIds.Select(id => server.Definitions.Find<FactoryDefinition>(id)?.UnlockedBy ?? 0)];

    public override IEnumerable<Item> ClearAway(Player player, InitialData records, EventDefinition gone)
    {
        // A record that is absent or of another type gives null, so the steps that use it are
        // skipped.
        T? Record<T>(string name) where T : class => records.GetValueOrDefault(name) as T;
        T? Row<T>(int id) where T : DefinitionBase, ISingleKeyDefinition, new() => server.Definitions.Find<T>(id);
        // A place without a definition compares null with the event's id, so its entries stay.
        bool IsItsPlace(int place) => Row<JobLocationDefinition>(place)?.EventId == gone.Id;

        // With 40 articles required, a job at 40 is paid and one at 39 yields nothing. FindAll
        // makes a separate list, which outlives the removal of the jobs below.
        var finished = Record<JobsSessionData>("jobs")?.Jobs.FindAll(job =>
            IsItsPlace(job.JobLocationId) && job.CurrentArticleAmount >= job.RequiredArticle.Amount) ?? [];
        // Of three orders with one finished by the player's time, two give back articles, looked
        // up at the order's own level. The finished one adds nothing here.
        List<Item> unused =
        [
            .. (Record<FactoriesSessionData>("factories")?.Factories ?? []).Where(factory => gone.FactoryIds.Contains(factory.DefinitionId))
                .SelectMany(factory => factory.ProductOrders ?? [], (factory, order) => (factory.DefinitionId, Order: order))
                .Where(one => !one.Order.IsFinished(player.Time))
                .SelectMany(one => Row<FactoryDefinition>(one.DefinitionId)?.GetProductForLevel(one.Order.Product.Id, one.Order.Level)?.Articles ?? [])
                .Select(static article => (Item)article),
        ];
        var unlocks = UnlocksOf(server, gone);
        Record<UnlockedContentsSessionData>("unlocked_contents")?.UnlockedContents.RemoveAll(unlock => unlocks.Contains(unlock.DefinitionId));
        // Tickets get no exemption here: any article whose definition names the event goes.
        Record<WarehouseSessionData>("warehouse")?.Articles.RemoveAll(article => Row<ArticleDefinition>(article.Id)?.EventId == gone.Id);
        Record<MarketsSessionData>("markets")?.Markets?.RemoveAll(market => market.DefinitionId == gone.MarketId);
        Record<ContractsSessionData>("contracts")?.Contracts.RemoveAll(contract => contract.ContractListId == gone.ContractListId);
        Record<ContractsSessionData>("contracts")?.ContractLists.RemoveAll(list => list.ContractListId == gone.ContractListId);
        Record<FactoriesSessionData>("factories")?.Factories.RemoveAll(factory => gone.FactoryIds.Contains(factory.DefinitionId));
        // Unfinished jobs go too, without any return for what was delivered.
        Record<JobsSessionData>("jobs")?.Jobs.RemoveAll(job => IsItsPlace(job.JobLocationId));
        Record<JobLocationSessionData>("job_locations")?.Lines.RemoveAll(line => IsItsPlace(line.JobLocationId));
        Record<RegionsSessionData>("regions")?.Quests?.RemoveAll(quest => IsItsPlace(quest.JobLocationId));
        Record<CalendarsSessionData>("calendars")?.Calendars.RemoveAll(calendar => calendar.CalendarId == gone.CalendarId);
        Record<TreasureHuntsSessionData>("treasure_hunt")?.TreasureHunts.RemoveAll(hunt => hunt.DefinitionId == gone.TreasureHuntId);
        Record<CommoditiesSessionData>("commodities")?.Commodities
            .RemoveAll(commodity => Row<CommodityDefinition>(commodity.DefinitionId)?.EventId == gone.Id);
        return [.. finished.SelectMany(static job => job.Reward), .. unused];
    }
}
