namespace Hollowmere.Ui;

/// <summary>Lets a text count from one number to another: <c>&lt;count from="$old" to="$new" time="0.5" /&gt;</c>.</summary>
public sealed class CountStep : TimedStep
{
    MotionValue _from = null!, _to = null!;

    protected override Playing? Begin(in MotionFlow flow)
    {
        if (Target(flow)?.Get<Text>() is not { } text) return null;
        string owned = text.Value[..(text.Value.LastIndexOf('/') + 1)];
        float from = flow.Number(_from), to = flow.Number(_to);
        var ease = Ease;
        return new Progress(text, Duration(flow), share =>
            text.Value = owned + MathF.Round(from + (to - from) * ease.At(share)).ToString("N0", CultureInfo.CurrentCulture));
    }
}
