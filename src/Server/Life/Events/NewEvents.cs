namespace Hollowmere.Server;

/// <summary>
/// Gives the player the events of the calendar. An expired one is removed with everything that belongs to it when the game next starts.
/// Only then can it be repeated.
/// </summary>
sealed class NewEvents(GameServer server) : Life
{
    /// <summary>
    /// The note with the beginning of the player's calendar. It begins when the player is ready for events, so that they never meet the
    /// first event shortly before its end.
    /// </summary>
    const string CalendarBegan = "events began";

    readonly LiveCalendar _calendar = new(server, LiveCalendar.Event);
    readonly List<EventDefinition> _events = server.Definitions.Get<EventDefinition>()!;
    readonly IReadOnlyList<MarketRow> _markets = server.Content.Get<MarketRow>();

    /// <summary>The articles that are tickets. The player keeps them until their event is repeated.</summary>
    readonly HashSet<int> _tickets = [.. server.Definitions.Get<TicketDefinition>()!.Select(kind => kind.ArticleId)];

    public override void Begin(Player player, InitialData records)
    {
        var held = records.Of<EventsSessionData>()?.Events ?? [];
        held.RemoveAll(run => run.ExpiresAt <= player.Time || !_events.Exists(known => known.Id == run.EventId));
        foreach (var gone in _events.Where(known => !held.Exists(run => run.EventId == known.Id)))
            ClearAll(player, records, gone);
    }

    /// <summary>
    /// Removes everything that belongs to an event. What the player has earned but not taken comes as one gift. Points for the event's
    /// tracks still count; its other articles are lost.
    /// </summary>
    void ClearAll(Player player, InitialData records, EventDefinition gone)
    {
        var unlocks = EventCleanup.UnlocksOf(server, gone);
        bool IsItsOwn(Item item) => item.Id switch
        {
            ItemCategory.Article =>
                server.Definitions.Find<ArticleDefinition>(item.Value)?.EventId == gone.Id && !_tickets.Contains(item.Value),
            ItemCategory.Commodity => server.Definitions.Find<CommodityDefinition>(item.Value)?.EventId == gone.Id,
            ItemCategory.UnlockedContent => unlocks.Contains(item.Value),
            _ => false,
        };

        List<Item> left = [.. server.Life.SelectMany(life => life.RemoveEvent(player, records, gone))];
        left.AddRange(Tracks.Close(player, records, gone.RewardPass.MilestoneIds, left));
        UnclaimedRewards.Keep(player, records, left.Where(item => !IsItsOwn(item)), gone.PresentationData);
    }

    public override bool AwaitsStart(Player player) => player.Events().Exists(data => data.Activity.HasExpired(player.Time));

    public override void Expire(Player player)
    {
        foreach (var data in player.Events())
            if (data.Activity.HasExpired(player.Time) && player.Model.Get<WarehouseModel>().ActiveEvents.Contains(data.Id))
                player.Model.CommandProcessor.Process(new DeactivateEventCommandInput(data.Id));
    }

    public override void Replenish(Player player)
    {
        if (!_events.Exists(known => IsReached(player, known))) return;
        foreach (var run in _calendar.At(player.Time, player.CalendarDelay(CalendarBegan)))
            if (IsNew(player, run)) player.Send(new EventAddedData { Event = Make(run) });
    }

    static bool IsReached(Player player, EventDefinition known) => known.LevelFrom <= player.Model.Get<PlayerModel>().Level;

    bool IsNew(Player player, Run run) => !run.Activity.HasEnded(player.Time)
        && IsReached(player, server.Definitions.Get<EventDefinition>(run.DefinitionId))
        && player.Model.Get<EventModel>().Get(run.DefinitionId) is null;

    EventSessionData Make(Run run)
    {
        var definition = server.Definitions.Get<EventDefinition>(run.DefinitionId);
        return new()
        {
            EventId = definition.Id,
            UniqueId = run.Id,
            MarketId = _markets.FirstOrDefault(market => market.DefinitionId == definition.MarketId)?.Id,
            PreactivatesAt = run.Activity.PreactivatesAt,
            ActivatesAt = run.Activity.ActivatesAt,
            StartsAt = run.Activity.StartsAt,
            EndsAt = run.Activity.EndsAt,
            ExpiresAt = run.Activity.ExpiresAt,
            CommunityRounds = Contest.RoundsOf(server.Definitions.Find<CommunityDefinition>(definition.CommunityId), run),
        };
    }
}
