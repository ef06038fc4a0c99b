namespace Hollowmere;

public delegate void ScheduledUpdate();

/// <param name="NextCall">In seconds on the real-time clock.</param>
/// <param name="Period">In seconds; 0 or less: called once.</param>
/// <param name="Owner">The object whose callbacks can be removed all at once.</param>
readonly record struct ScheduledEntry(ScheduledUpdate Callback, double NextCall, double Period, object? Owner = null)
{
    public static readonly IEqualityComparer<ScheduledEntry> Comparer = new ScheduledEntryComparer();

    sealed class ScheduledEntryComparer : IEqualityComparer<ScheduledEntry>
    {
        public bool Equals(ScheduledEntry a, ScheduledEntry b) => a.Callback == b.Callback;
        public int GetHashCode(ScheduledEntry entry) => entry.Callback.GetHashCode();
    }
}
