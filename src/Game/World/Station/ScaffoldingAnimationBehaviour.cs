namespace Hollowmere.World;

/// <summary>A scaffolding that rises out of the ground, stands for a moment, and sinks again.</summary>
public sealed class ScaffoldingAnimationBehaviour : Behaviour
{
    [Wire] public Transform Root { get; private set; } = null!;
    [Wire] Curve _buildCurve = Curve.Linear, _fallCurve = Curve.Linear;

    /// <summary>How long the scaffolding rises, stands and sinks, in seconds.</summary>
    [Wire] float _buildDuration = 1, _waitDuration = 1, _fallDuration = 1;

    /// <summary>How far below the ground the scaffolding starts and ends.</summary>
    [Wire] float _buildHeight = 50;

    float _time;

    /// <summary>How long it takes until the scaffolding hides what is behind it, in seconds.</summary>
    public float BuildDuration => _buildDuration;
    public float AnimationDuration => _buildDuration + _waitDuration + _fallDuration;

    /// <summary>Copies this template to a factory, where the scaffolding hides how it changes.</summary>
    public ScaffoldingAnimationBehaviour RaiseAt(Transform factory)
    {
        var scaffolding = Clone(this, factory);
        Destroy(scaffolding.Object, AnimationDuration);
        return scaffolding;
    }

    public void Play()
    {
        _time = 0;
        UpdateBuild(0);
    }

    protected override void WhenCreated() => Play();

    protected override void EveryFrame()
    {
        _time += Clock.Delta;
        float falling = _time - _buildDuration - _waitDuration;
        if (falling < 0) UpdateBuild(Share(_time, _buildDuration));
        else UpdateFall(Share(falling, _fallDuration));
    }

    static float Share(float time, float duration) => time >= duration ? 1 : time / duration;

    void UpdateBuild(float share) => Lower(1 - _buildCurve.At(share));
    void UpdateFall(float share) => Lower(_fallCurve.At(share));
    void Lower(float share) => Root.LocalPosition = new(0, -_buildHeight * Math.Clamp(share, 0, 1), 0);
}
