namespace Hollowmere.Server;

/// <summary>
/// Removes what belongs to an event that is over, so that it begins from scratch when it is repeated: its pass, its goods, its stories.
/// Finished jobs are still paid, and goods that were not collected from its factories are returned.
/// </summary>
sealed class EventCleanup(GameServer server) : Life
{
    /// <summary>Returns the unlocks for things that exist only for this event.</summary>
    public static HashSet<int> UnlocksOf(GameServer server, EventDefinition gone) =>
        [gone.RewardPass.DeluxeUnlockId, .. gone.FactoryIds.Select(id => server.Definitions.Find<FactoryDefinition>(id)?.UnlockedBy ?? 0)];

    public override IEnumerable<Item> RemoveEvent(Player player, InitialData records, EventDefinition gone)
    {
        List<Item> owed = [.. ClosePlaces(records, gone), .. CloseWorks(records, gone)];
        TakeGoods(records, gone);
        EndTrade(records, gone);
        records.Of<CalendarsSessionData>()?.Calendars.RemoveAll(calendar => calendar.CalendarId == gone.CalendarId);
        records.Of<TreasureHuntsSessionData>()?.TreasureHunts.RemoveAll(hunt => hunt.DefinitionId == gone.TreasureHuntId);
        return owed;
    }

    /// <summary>Removes the event's jobs. Returns the rewards of finished ones.</summary>
    List<Item> ClosePlaces(InitialData records, EventDefinition gone)
    {
        bool IsItsOwn(int place) => server.Definitions.Find<JobLocationDefinition>(place)?.EventId == gone.Id;

        records.Of<JobLocationSessionData>()?.Lines.RemoveAll(line => IsItsOwn(line.JobLocationId));
        records.Of<RegionsSessionData>()?.Quests?.RemoveAll(quest => IsItsOwn(quest.JobLocationId));
        if (records.Of<JobsSessionData>()?.Jobs is not { } jobs) return [];
        var closed = jobs.FindAll(job => IsItsOwn(job.JobLocationId));
        jobs.RemoveAll(closed.Contains);
        return [.. closed.Where(static job => job.CurrentArticleAmount >= job.RequiredArticle.Amount).SelectMany(static job => job.Reward)];
    }

    /// <summary>
    /// Empties the event's factories and returns the goods that were not collected: the factories have closed with the event, a day
    /// earlier. Slots that the player has bought for them are kept for the next time.
    /// </summary>
    List<Item> CloseWorks(InitialData records, EventDefinition gone)
    {
        List<Item> made = [];
        foreach (var closed in records.Of<FactoriesSessionData>()?.Factories.FindAll(one => gone.FactoryIds.Contains(one.DefinitionId))
            ?? [])
        {
            var works = server.Definitions.Find<FactoryDefinition>(closed.DefinitionId);
            foreach (var order in closed.ProductOrders ?? [])
                made.AddRange(
                    (works?.GetProductForLevel(order.Product.Id, order.Level)?.Articles ?? []).Select(static article => (Item)article));
            closed.ProductOrders = null;
        }
        return made;
    }

    void TakeGoods(InitialData records, EventDefinition gone)
    {
        var unlocks = UnlocksOf(server, gone);
        records.Of<UnlockedContentsSessionData>()?.UnlockedContents
            .RemoveAll(unlock => unlocks.Contains(unlock.DefinitionId));
        bool IsItsOwn(int article) => server.Definitions.Find<ArticleDefinition>(article)?.EventId == gone.Id;
        records.Of<WarehouseSessionData>()?.Articles.RemoveAll(article => IsItsOwn(article.Id));
        foreach (var train in records.Of<TrainsSessionData>()?.Trains.FindAll(train => IsItsOwn(train.TrainLoad.Id)) ?? [])
            // The articles that the train carries no longer exist.
            (train.Route, train.TrainLoad) = (default, default);
        records.Of<CommoditiesSessionData>()?.Commodities
            .RemoveAll(commodity => server.Definitions.Find<CommodityDefinition>(commodity.DefinitionId)?.EventId == gone.Id);
    }

    static void EndTrade(InitialData records, EventDefinition gone)
    {
        records.Of<MarketsSessionData>()?.Markets?.RemoveAll(market => market.DefinitionId == gone.MarketId);
        if (records.Of<ContractsSessionData>() is not { } orders) return;
        orders.Contracts.RemoveAll(contract => contract.ContractListId == gone.ContractListId);
        orders.ContractLists.RemoveAll(list => list.ContractListId == gone.ContractListId);
    }
}
