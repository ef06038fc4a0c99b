namespace Hollowmere.Ui;

/// <summary>
/// Lets the width of a text follow its length gradually: otherwise, one more digit would push everything beside it away in one frame.
/// </summary>
public sealed class WidthByTextBehaviour : Behaviour
{
    const float GlideTime = 0.15f;

    /// <summary>
    /// How long the text has its natural width after it appears, in seconds: a counter gets its first number in that time.
    /// </summary>
    const float SettleTime = 0.3f;

    float _age, _wanted, _speed;

    Text Text => field ??= Get<Text>()!;
    LayoutItem Item => field ??= Object.GetOrAddComponent<LayoutItem>();

    protected override void WhenEnabled() => (_age, Item.Preferred) = (0, new(-1));

    /// <summary>Runs after the motions, since one of them may count the number up.</summary>
    protected override void EveryFrameLate()
    {
        float wanted = Text.PreferredSize.X, width = Item.Preferred.X;
        if ((_age += Clock.Delta) < SettleTime) return;
        if (width < 0) width = _wanted = wanted;
        if (wanted != _wanted) (_wanted, _speed) = (wanted, MathF.Abs(wanted - width) / GlideTime);
        float step = _speed * Clock.Delta;
        width += Math.Clamp(wanted - width, -step, step);
        Item.Preferred = new(width, -1);
        Text.AutoSize = width >= wanted;                                 // otherwise, the text would shrink while its width still grows
    }
}
