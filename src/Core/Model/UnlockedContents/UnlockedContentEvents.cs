namespace Hollowmere.Models.UnlockedContents;

public static class UnlockedContentEvents
{
    public readonly record struct OnUnlockAdded(int UnlockId, DateTime At) : IEvent;
    public readonly record struct OnUnlockClaimed(int UnlockId, DateTime At) : IEvent;
}
