namespace Hollowmere.World;

/// <summary>What scenery does in one phase of a train's visit.</summary>
[Wire]
public sealed class AnimatedState
{
    public Motion? Clip { get; set; }
    public ParticlePlayerBehaviour? Particles { get; set; }
    public float AnimationSpeed { get; set; } = 1;

    /// <summary>How often the clip is played; 0 for endlessly.</summary>
    public int LoopCount { get; set; }

    public string? ClipName => Clip?.Name;
    public bool PlayOnce => LoopCount == 1;
    public bool AlwaysLoop => LoopCount == 0;
}

static class AnimationStateExtensions
{
    /// <summary>Returns how many seconds a pass of the clip takes at this speed.</summary>
    public static float AnimationLength(this ClipState state, float speed) => state.Length / speed;

    /// <summary>Returns how many seconds are left of the clip's first pass.</summary>
    public static float AnimationTimeRemaining(this ClipState state, float speed) => (state.Length - state.Time) / speed;
}
