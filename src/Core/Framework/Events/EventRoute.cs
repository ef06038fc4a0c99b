namespace Hollowmere;

/// <summary>The handlers of one event type, ascending by order value.</summary>
sealed class EventRoute
{
    /// <summary>
    /// The array is replaced and never modified, so that a running delivery continues with the groups with which it began.
    /// </summary>
    public EventHandlers[] Groups { get; private set; } = [];

    /// <summary>The routes of the event interfaces that an event type implements.</summary>
    public EventRoute[] Interfaces { get; set; } = [];

    public EventHandlers GroupAt(int order)
    {
        int at = 0;
        while (at < Groups.Length && Groups[at].Order < order) at++;
        if (at == Groups.Length || Groups[at].Order != order) Groups = [.. Groups[..at], new EventHandlers(order), .. Groups[at..]];
        return Groups[at];
    }

    public void Deliver<T>(T e) where T : IEvent
    {
        foreach (var group in Groups) group.Deliver(e);
    }
}
