namespace Engine;

/// <summary>The clock of a game without a window. It moves with the frames, however long they take. Any thread may read it.</summary>
sealed class FrameClock(LoopState loop) : TimeProvider
{
    readonly DateTimeOffset _firstDate = System.GetUtcNow();
    readonly long _firstTimestamp = Math.Max(Clock.Start, System.GetTimestamp());    // no game starts before its program

    public override DateTimeOffset GetUtcNow() => _firstDate + TimeSpan.FromSeconds(loop.UnscaledNow);
    public override long GetTimestamp() => _firstTimestamp + (long)(loop.UnscaledNow * TimestampFrequency);
}
