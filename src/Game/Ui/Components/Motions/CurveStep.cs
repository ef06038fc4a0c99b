namespace Hollowmere.Ui;

/// <summary>
/// Moves a rectangle along a curve to an anchored position: <c>&lt;curve to="$place" turn="90" power="200" time="0.6" /&gt;</c>. The target
/// may change on the way. Turn is the angle in degrees between the straight way and the direction in which the rectangle leaves; power is
/// how far the curve's control point lies in that direction.
/// </summary>
public sealed class CurveStep : TimedStep
{
    MotionValue _to = null!;
    MotionValue? _turn, _power;

    protected override Playing? Begin(in MotionFlow flow)
    {
        if (Target(flow)?.Rect is not { } rect) return null;
        var place = new Vector3(rect.AnchoredPosition, 0);
        Vector2 start = (flow.Start(_to) ?? place).AsVector2(), end = flow.Vector(_to, place).AsVector2();
        var way = end - start;
        var side = way == default
            ? default
            : Vector2.Transform(Vector2.Normalize(way), Matrix3x2.CreateRotation(Number(flow, _turn) * MathF.PI / 180));
        var swing = start + side * Number(flow, _power);
        var (ease, now) = (Ease, flow);
        return new Progress(rect, Duration(flow, way.Length()), share =>
        {
            float t = ease.At(share);
            end = now.Vector(_to, place).AsVector2();
            rect.AnchoredPosition = Vector2.Lerp(Vector2.Lerp(start, swing, t), Vector2.Lerp(swing, end, t), t);
        });
    }

    static float Number(in MotionFlow flow, MotionValue? value) => value == null ? 0 : flow.Number(value);
}
