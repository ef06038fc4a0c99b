namespace Engine;

/// <summary>Something that advances in each frame, such as a motion.</summary>
interface IMover
{
    /// <summary>Moves on by some seconds. Returns false when it has ended.</summary>
    bool Move(float delta);
}

/// <summary>All that moves by itself in a game, in the order in which it began.</summary>
sealed class Movers : IDisposable
{
    readonly List<(IMover Mover, int Born)> _all = [];
    readonly LoopState _loop = Host.Current.Loop;

    public Movers() => _loop.Motions += MoveAll;

    public void Add(IMover mover) => _all.Add((mover, _loop.FrameNumber));

    public void Dispose() => _loop.Motions -= MoveAll;

    /// <summary>Advances all movers. For one that began in this frame, no time passes yet, so that its beginning is shown.</summary>
    void MoveAll()
    {
        int count = _all.Count, kept = 0;
        for (int i = 0; i < count; i++)
        {
            var entry = _all[i];
            if (Carry(entry.Mover, entry.Born == _loop.FrameNumber ? 0 : _loop.Delta)) _all[kept++] = entry;
        }
        if (kept < count) _all.RemoveRange(kept, count - kept);
    }

    static bool Carry(IMover mover, float delta)
    {
        try
        {
            return mover.Move(delta);
        }
        catch (Exception problem)
        {
            Host.Problem("A motion failed.", problem);
            return false;
        }
    }
}
