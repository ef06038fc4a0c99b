namespace Hollowmere.Ui;

/// <summary>A part of the time of an event or a competition.</summary>
public enum ActivityPhase { None, Activation, Playable, Expiration, Running, Valid }

/// <summary>Requires that an event is in a certain phase. By default, no event is required.</summary>
[Wire]
public sealed class EventCondition
{
    /// <summary>0 for any event.</summary>
    public int Id { get; private set; }
    public ActivityPhase Phase { get; private set; }

    public bool IsMet(PresentationContext context)
    {
        if (Phase == ActivityPhase.None) return true;
        using var loan = ListPool<EventData>.Get(out var events);
        context.GetModel<IEventModel>().GetEvents(events, one => (Id == 0 || one.Id == Id) && one.IsIn(Phase, context.ServerTime));
        return events.Count > 0;
    }
}

/// <summary>Requires that a competition for the player's level is in a certain phase. By default, no competition is required.</summary>
[Wire]
public sealed class CompetitionCondition
{
    /// <summary>0 for any category.</summary>
    public int ContentCategory { get; private set; }

    /// <summary>Empty for any scope.</summary>
    public string Scope { get; private set; } = "";
    public ActivityPhase Phase { get; private set; }

    public bool IsMet(PresentationContext context)
    {
        if (Phase == ActivityPhase.None) return true;
        using var loan = ListPool<CompetitionData>.Get(out var competitions);
        context.GetModel<ICompetitionModel>().GetFilteredByGroup(competitions, one =>
            (ContentCategory == 0 || one.ContentCategory == ContentCategory) && (Scope == "" || one.Scope == Scope)
            && context.GetModel<IPlayerModel>().Level >= one.LevelFrom && one.IsIn(Phase, context.ServerTime));
        return competitions.Count > 0;
    }
}

static class ActivityPhaseExtensions
{
    public static bool IsIn(this ITimedActivity one, ActivityPhase phase, DateTime time) => phase switch
    {
        ActivityPhase.Activation => one.Activity.HasActivated(time) && !one.Activity.HasStarted(time),
        ActivityPhase.Playable => one.Activity.IsPlayable(time),
        ActivityPhase.Expiration => one.Activity.IsExpiring(time),
        ActivityPhase.Running => one.Activity.IsRunning(time),
        ActivityPhase.Valid => one.Activity.IsValid(time),
        _ => true,
    };
}
