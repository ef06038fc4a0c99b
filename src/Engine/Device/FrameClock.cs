namespace Engine;

/// <summary>The clock of a game without a window. It moves with the frames, however long they take. Any thread may read it.</summary>
sealed class FrameClock(LoopState loop) : TimeProvider
{
    readonly DateTimeOffset _firstDate = System.GetUtcNow();
    readonly long _firstTimestamp = System.GetTimestamp();

    public override DateTimeOffset GetUtcNow() => _firstDate + TimeSpan.FromSeconds(loop.UnscaledNow);
    public override long GetTimestamp() => _firstTimestamp + (long)(loop.UnscaledNow * TimestampFrequency);
}
