namespace Hollowmere.World;

/// <summary>Lets its object grow out of the ground, and shrink back into it. At first, the object is not shown.</summary>
public sealed class Growing : Behaviour
{
    const float Time = 0.2f;

    bool _shown;
    Tween? _motion;

    public void Show(bool shown)
    {
        if (shown == _shown) return;
        _shown = shown;
        _motion?.Kill();
        if (!Object.Active) Transform.LocalScale = default;
        Object.Active = true;
        _motion = Tween.Value(Transform.LocalScale.X, shown ? 1 : 0, Time, size => Transform.LocalScale = new(size))
            .Ease(Ease.SineInOut).On(this).Done(() => Object.Active = shown);
    }
}
