namespace Hollowmere.Models.Events;

/// <summary>One run of a timed event.</summary>
public sealed partial class EventData(int id, TimedActivity activity) : ITimedActivity
{
    public int Id { get; } = id;
    public TimedActivity Activity { get; } = activity;
}
