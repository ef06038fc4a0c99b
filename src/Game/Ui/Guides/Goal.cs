namespace Hollowmere.Ui;

/// <summary>Something that the player works at.</summary>
/// <param name="Id">Stays the same while he does.</param>
/// <param name="Title">Ready to be shown.</param>
/// <param name="SpriteId">Its picture.</param>
/// <param name="Progress">What is done.</param>
/// <param name="Required">Of this.</param>
/// <param name="IsReady">Whether it only waits for a click.</param>
/// <param name="OnClick">Leads to it, or ends it.</param>
public sealed record Goal(string Id, string Title, string? SpriteId, int Progress, int Required, bool IsReady, Action OnClick)
{
    /// <summary>For a newcomer: what brings it closer.</summary>
    public GoalStep? NextStep { get; init; }

    public float Share => Required > 0 ? Math.Clamp((float)Progress / Required, 0, 1) : 1;
}

/// <param name="Text">Ready to be shown.</param>
/// <param name="Go">Does it, or leads to where it is done. Goods fly from the place that it is given.</param>
public sealed record GoalStep(string Text, Action<Vector3> Go)
{
    /// <summary>Nothing can be done for it until a train is back.</summary>
    public bool IsWaiting { get; init; }
}
