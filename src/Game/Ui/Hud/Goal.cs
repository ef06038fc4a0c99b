namespace Hollowmere.Ui;

/// <summary>Something that the player works at.</summary>
/// <param name="Title">Ready to be shown.</param>
/// <param name="SpriteId">Its picture.</param>
/// <param name="Progress">What is done.</param>
/// <param name="Required">Of this.</param>
/// <param name="IsReady">Whether it only waits for a click.</param>
/// <param name="OnClick">Leads to it, or ends it; none where there is nothing to do yet.</param>
public readonly record struct Goal(string Title, string? SpriteId, int Progress, int Required, bool IsReady, Action? OnClick)
{
    public float Share => Required > 0 ? Math.Clamp((float)Progress / Required, 0, 1) : 1;
}
