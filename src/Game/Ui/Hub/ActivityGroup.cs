namespace Hollowmere.Ui;

/// <summary>
/// One activity in the hub, and beside an event the smaller cards of its challenge, its competitions and its minigames. A minigame of
/// several events stands beside the first.
/// </summary>
public sealed class ActivityGroup : OrvelKestraBehavior<PresentationContext>
{
    [Wire] ActivityCard _largePrefab = null!;
    [Wire] ActivityCard _smallPrefab = null!;

    public void Init(ITimedActivity activity, List<EventData> events, List<CompetitionData> competitions)
    {
        Context.Pool.ReturnChildren(_largePrefab, Object.Rect);
        Context.Pool.ReturnChildren(_smallPrefab, Object.Rect);
        Add(_largePrefab, activity);
        if (activity is not EventData main) return;
        AddRelated(main, competitions);
        foreach (var minigame in events.Where(data => main == events.Find(one => data.Definition.RelevantEventIds.Contains(one.Id))))
        {
            Add(_smallPrefab, minigame);
            AddRelated(minigame, competitions);
        }
    }

    void Add(ActivityCard prefab, ITimedActivity activity) => Context.Pool.Retrieve(prefab, Object.Rect)!.Init(activity);

    /// <summary>
    /// Adds the cards of what belongs to an event. One card stands for all its challenges: that of the current one, or else of the next.
    /// </summary>
    void AddRelated(EventData data, List<CompetitionData> competitions)
    {
        var related = competitions.Where(one => one.RelatedEventId == data.Id).ToLookup(one => one.IsRelevantChallenge(Context.GameModel));
        var now = Context.ServerTime;
        if (related[true].MinBy(one => (one.Activity.HasEnded(now), one.Activity.StartsAt)) is { } challenge) Add(_smallPrefab, challenge);
        foreach (var competition in related[false]) Add(_smallPrefab, competition);
    }
}
