namespace Hollowmere.Models.Tickets;

/// <summary>
/// The player's tickets. Free tickets come at intervals, up to a limit. There is no timer: every query first adds the tickets that have
/// come since the last one. The warehouse passes every change of a ticket's article to this model.
/// </summary>
[Model("tickets")]
public sealed class TicketModel : ModelBase<TicketsSessionData>, ITicketModel
{
    readonly Dictionary<int, TicketData> _tickets = [];
    readonly Dictionary<int, TicketDefinition> _articleIdToCategory = [];

    protected override void Init(TicketsSessionData? initialData)
    {
        foreach (var definition in Context.Definitions.Get<TicketDefinition>() ?? [])
            _articleIdToCategory[definition.ArticleId] = definition;
        foreach (var ticket in initialData?.Tickets ?? []) Update(ticket);
    }

    protected override void PostInit(TicketsSessionData? initialData)
    {
        var warehouse = Context.Get<WarehouseModel>();
        foreach (var articleId in _articleIdToCategory.Keys) warehouse.RegisterStorage(articleId, OnTicketChanged, OnGetTickets);
    }

    public override TicketsSessionData Export() => new()
    {
        Tickets = [.. _tickets.OrderBy(entry => entry.Key).Select(entry => Export(entry.Value))],
    };

    public int GetCount(int articleId, DateTime time) => Recalculate(articleId, time);
    public bool Exists(int articleId) => _tickets.ContainsKey(articleId);
    public bool CanUse(int articleId, DateTime time) => Recalculate(articleId, time) >= 1;
    public bool IsTicket(int articleId) => _articleIdToCategory.ContainsKey(articleId);

    public TimeSpan? NextIn(int articleId, DateTime time)
    {
        Recalculate(articleId, time);
        if (!_tickets.TryGetValue(articleId, out var ticket)) return null;

        var remaining = ticket.NextFreeAt - time;
        return remaining <= ticket.Definition.GeneratesIn ? remaining : null;
    }

    public int GetMaxCount(int articleId, DateTime time) => _articleIdToCategory.TryGetValue(articleId, out var definition)
        ? definition.MaxCount + (int)Boosts.GetSum(BoostCategory.TicketGeneratingCapacity, articleId, time)
        : 0;

    /// <summary>Sets the player's tickets of one kind, as the server sent them.</summary>
    public void Update(TicketSessionData ticket)
    {
        if (Find(ticket.Category) is not { } definition) return;

        _tickets[definition.ArticleId] = new TicketData(definition, ticket.CurrentCount, ticket.NextAvailableAt);
        TriggerEventAsync(new TicketEvents.OnTicketAdded(definition.ArticleId, ticket.CurrentCount));
    }

    /// <summary>Adds the free tickets of every kind that have come by now.</summary>
    public void CatchUp()
    {
        foreach (int articleId in _tickets.Keys) Recalculate(articleId, Context.ServerTime);
    }

    /// <summary>
    /// Changes the boosts. Free tickets up to now are calculated with the old boosts. The new ones apply from now on, not just from the
    /// next query, and also to the ticket that is under way and to tickets that were at their limit.
    /// </summary>
    public void ChangeBoosts(Action change)
    {
        CatchUp();
        var now = Context.ServerTime.TruncateToSeconds();
        var before = _tickets.Keys.ToDictionary(static id => id, id => GetSlowness(id, now));
        change();
        foreach (var (id, ticket) in _tickets)
            if (ticket.IsGenerating && before[id] > 0)
                ticket.NextFreeAt = (now + (ticket.NextFreeAt - now) * (GetSlowness(id, now) / before[id])).TruncateToSeconds();
        CatchUp();
    }

    /// <summary>Adds the free tickets that have come by now, and returns how many tickets there are.</summary>
    public int Recalculate(int articleId, DateTime time)
    {
        if (!_tickets.TryGetValue(articleId, out var ticket)) return 0;

        while (ticket.NextFreeAt <= time && !IsFull(ticket, ticket.NextFreeAt))
        {
            ticket.Count++;
            RecalculateNextFreeAt(ticket, ticket.NextFreeAt);
        }

        if (IsFull(ticket, time)) ticket.NextFreeAt = DateTime.MaxValue;
        else if (!ticket.IsGenerating || ticket.NextFreeAt <= time) RecalculateNextFreeAt(ticket, time);
        return ticket.Count;
    }

    public void Add(Article article, DateTime time)
    {
        if (!_tickets.TryGetValue(article.Id, out var ticket)) Create(article, time);
        else Change(ticket, article.Amount, time);

        TriggerEventAsync(new TicketEvents.OnTicketAdded(article.Id, article.Amount));
    }

    /// <summary>Removes tickets, at most as many as there are.</summary>
    public void Remove(Article article, DateTime time)
    {
        if (!_tickets.TryGetValue(article.Id, out var ticket)) return;

        Change(ticket, -article.Amount, time);
        TriggerEventAsync(new TicketEvents.OnTicketRemoved(article.Id, article.Amount));
    }

    internal TicketDefinition? Find(string category) => Context.Definitions.Find<TicketDefinition>(category);

    IBoostModel Boosts => Context.GetReadOnly<IBoostModel>();

    /// <summary>
    /// Recalculates before and after the change, so that the count never depends on when it was last queried: the server queries it far
    /// less often.
    /// </summary>
    void Change(TicketData ticket, int amount, DateTime time)
    {
        ticket.Count = Math.Max(0, Recalculate(ticket.Definition.ArticleId, time) + amount);
        Recalculate(ticket.Definition.ArticleId, time);
    }

    void Create(Article article, DateTime time)
    {
        if (!_articleIdToCategory.TryGetValue(article.Id, out var definition)) return;

        var ticket = new TicketData(definition, article.Amount, DateTime.MaxValue);
        if (GetMaxCount(article.Id, time) >= article.Amount) RecalculateNextFreeAt(ticket, time);
        _tickets[article.Id] = ticket;
    }

    /// <summary>
    /// Whether the player has so many tickets that no free one comes at this time. For a ticket that was due earlier, this must be that
    /// time and not the present one, since a boost of the limit may have ended in between.
    /// </summary>
    bool IsFull(TicketData ticket, DateTime time) => ticket.Count >= GetMaxCount(ticket.Definition.ArticleId, time);

    /// <summary>Sets when the next free ticket comes, in whole seconds, as on the server.</summary>
    void RecalculateNextFreeAt(TicketData ticket, DateTime from) => ticket.NextFreeAt =
        (from.TruncateToSeconds() + ticket.Definition.GeneratesIn * GetSlowness(ticket.Definition.ArticleId, from)).TruncateToSeconds();

    double GetSlowness(int articleId, DateTime time) => (double)Boosts.GetMultiplier(BoostCategory.TicketGeneratingTime, articleId, time);

    void OnTicketChanged(Article article, DateTime time) => Add(article, time);
    int OnGetTickets(int articleId, DateTime time) => Recalculate(articleId, time);

    static TicketSessionData Export(TicketData ticket) =>
        new() { Category = ticket.Category, CurrentCount = ticket.Count, NextAvailableAt = ticket.NextFreeAt };
}
