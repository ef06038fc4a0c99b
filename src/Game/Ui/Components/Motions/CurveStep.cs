namespace Hollowmere.Ui;

/// <summary>
/// Moves a rectangle along a curve: <c>&lt;curve to="$place" turn="90" power="200" time="0.6" /&gt;</c>. The target is an anchored position
/// or another object, and may change on the way. Turn is the angle in degrees between the straight way and the direction in which the
/// rectangle leaves, or with <c>rotationLocal="false"</c> between the right and that direction; power is how far the curve's control point
/// lies in that direction.
/// </summary>
public sealed class CurveStep : TimedStep
{
    MotionValue _to = null!;
    MotionValue? _turn, _power;
    bool _rotationLocal = true;

    protected override Playing? Begin(in MotionFlow flow)
    {
        if (Target(flow)?.Rect is not { } rect) return null;
        var (ease, now) = (Ease, flow);
        Vector2 before = rect.AnchoredPosition, start = (flow.Start(_to) ?? new(before, 0)).AsVector2(), end = start;
        end = End();
        var way = end - start;
        var direction = _rotationLocal ? way : Vector2.UnitX;
        var side = direction == default
            ? default
            : Vector2.Transform(Vector2.Normalize(direction), Matrix3x2.CreateRotation(Number(flow, _turn) * MathF.PI / 180));
        var swing = start + side * Number(flow, _power);
        return new Progress(rect, Duration(flow, way.Length()), share =>
        {
            float t = ease.At(share);
            end = End();
            rect.AnchoredPosition = Vector2.Lerp(Vector2.Lerp(start, swing, t), Vector2.Lerp(swing, end, t), t);
        });

        Vector2 End()
        {
            if (now.Place(_to) is not { } place) return now.Vector(_to, new(before, 0)).AsVector2();
            return !place.Alive() ? end : rect.AnchoredPosition + (rect.Parent!.ToLocal(place.Position) - rect.LocalPosition).AsVector2();
        }
    }

    static float Number(in MotionFlow flow, MotionValue? value) => value == null ? 0 : flow.Number(value);
}
