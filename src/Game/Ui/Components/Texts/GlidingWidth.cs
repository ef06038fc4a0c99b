namespace Hollowmere.Ui;

/// <summary>A text whose room takes a moment to follow its length: one more digit would push all beside it away in one frame.</summary>
public sealed class GlidingWidth : Behaviour
{
    const float GlideTime = 0.15f;

    /// <summary>Seconds in which a counter that comes up gets its first number.</summary>
    const float Settling = 0.3f;

    float _age, _wanted, _speed;

    Text Text => field ??= Get<Text>()!;
    LayoutItem Item => field ??= Object.GetOrAddComponent<LayoutItem>();

    protected override void WhenEnabled() => (_age, Item.Preferred) = (0, new(-1));

    /// <summary>After the motions: one of them may count the number up.</summary>
    protected override void EveryFrameLate()
    {
        float wanted = Text.PreferredSize.X, width = Item.Preferred.X;
        if ((_age += Clock.Delta) < Settling) return;
        if (width < 0) width = _wanted = wanted;
        if (wanted != _wanted) (_wanted, _speed) = (wanted, MathF.Abs(wanted - width) / GlideTime);
        float step = _speed * Clock.Delta;
        width += Math.Clamp(wanted - width, -step, step);
        Item.Preferred = new(width, -1);
        Text.AutoSize = width >= wanted;                                 // it would shrink into the room that still grows
    }
}
