namespace Hollowmere.Models.Tickets;

/// <summary>
/// Tickets come by themselves up to a limit. Nothing ticks: whoever asks for a count makes up for the time that has passed.
/// The warehouse hands every change of a ticket's article to this model.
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

    /// <summary>Takes over what the backend says.</summary>
    public void Update(TicketSessionData ticket)
    {
        if (Find(ticket.Category) is not { } definition) return;

        _tickets[definition.ArticleId] = new TicketData(definition, ticket.CurrentCount, ticket.NextAvailableAt);
        TriggerEventAsync(new TicketEvents.OnTicketAdded(definition.ArticleId, ticket.CurrentCount));
    }

    /// <summary>Adds those of every kind that have come by now.</summary>
    public void CatchUp()
    {
        foreach (int articleId in _tickets.Keys) Recalculate(articleId, Context.ServerTime);
    }

    /// <summary>
    /// What has come by now has come with the old boosts. From now on the new ones count, also for the ticket under way and for a
    /// counter that was full: not from when somebody asks next.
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

    /// <summary>Adds the tickets that have come by now, and tells how many there are.</summary>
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

    /// <summary>Takes at most what there is.</summary>
    public void Remove(Article article, DateTime time)
    {
        if (!_tickets.TryGetValue(article.Id, out var ticket)) return;

        Change(ticket, -article.Amount, time);
        TriggerEventAsync(new TicketEvents.OnTicketRemoved(article.Id, article.Amount));
    }

    internal TicketDefinition? Find(string category) => Context.Definitions.Find<TicketDefinition>(category);

    IBoostModel Boosts => Context.GetReadOnly<IBoostModel>();

    /// <summary>
    /// Settles before and after, so that the count never depends on when somebody has last asked: the server asks far less often.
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

    /// <summary>To be asked for the time at which one would come: a boost may have ended since.</summary>
    bool IsFull(TicketData ticket, DateTime time) => ticket.Count >= GetMaxCount(ticket.Definition.ArticleId, time);

    /// <summary>In whole seconds, as the server counts them.</summary>
    void RecalculateNextFreeAt(TicketData ticket, DateTime from) => ticket.NextFreeAt =
        (from.TruncateToSeconds() + ticket.Definition.GeneratesIn * GetSlowness(ticket.Definition.ArticleId, from)).TruncateToSeconds();

    double GetSlowness(int articleId, DateTime time) => (double)Boosts.GetMultiplier(BoostCategory.TicketGeneratingTime, articleId, time);

    void OnTicketChanged(Article article, DateTime time) => Add(article, time);
    int OnGetTickets(int articleId, DateTime time) => Recalculate(articleId, time);

    static TicketSessionData Export(TicketData ticket) =>
        new() { Category = ticket.Category, CurrentCount = ticket.Count, NextAvailableAt = ticket.NextFreeAt };
}
