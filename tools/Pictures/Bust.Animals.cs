/*
 * Builds the heads of animals from solids, which are functions that give a value below zero inside
 * a shape. Fur comes first: it sets _fur, _face and the skin colour, and later methods read these
 * to colour ears or to find the surface of the face. Snout and Nostrils then set _snout through
 * Muzzle, and Teeth and Tongue look for their place on it. Raised parts go to _skin or Head, while
 * flat marks go through Paint, which wraps _makeUp in one more layer, so that the mark called last
 * lies on top.
 */
using static Pictures.Solids;

namespace Pictures;

/// <summary>
/// The heads of animals, which wear the clothes of people. Their fur comes first; each later part covers the earlier ones.
/// </summary>
sealed partial class Bust
{
    Ink _fur;
    /// <summary>
    /// Until Muzzle replaces it, this is 1 everywhere: no point is inside, so there is no surface
    /// to find.
    /// </summary>
    Solid _snout = _ => 1;

    /// <summary>
    /// Colours the skin wherever the solid is below zero, without changing its shape.
    /// </summary>
    void Paint(Ink color, Solid where)
    {
        // The old make-up is kept in a local, because the new function must call the layer below
        // it and not itself. Points outside the solid fall through to that layer, or to the plain
        // colour if there is none.
        var (under, paint) = (_makeUp, Light(color));
        _makeUp = (point, plain) => where(point) < 0 ? paint : under?.Invoke(point, plain) ?? plain;
    }

    public void Fur(Ink color, float wide = 0.84f, float jaw = 0.84f)
    {
        _fur = color;
        _skinColor = Light(color);
        // The skull and the jaw have half widths of their own, so a narrow jaw under a wide skull
        // gives a pointed face. Ears, which go to Head, do not become part of _face.
        _face = Join(0.3f, Ball(0, 0.12f, 0, wide, 0.7f, 0.7f), Ball(0, -0.27f, 0.04f, jaw, 0.54f, 0.66f));
        _skin.Add(_face);
        Body(color, Rod(new(0, -0.6f, -0.08f), new(0, -1.15f, -0.08f), 0.34f, 0.4f));
        Size(1.1f, 1.06f);
    }

    void Muzzle(Ink color, float y, float wide, float high, float deep)
    {
        // The snout starts from the surface of the face at its own height, so it follows the
        // widths given to Fur.
        _snout = Ball(0, y, _face.Front(0, y).Z - 0.04f, wide, high, deep);
        _skin.Add(_snout);
        // The painted region is a little larger than the snout, so the colour also covers the seam
        // where the snout blends into the fur.
        Paint(color, _snout.Grown(0.035f));
    }

    /// <summary>A snout with a nose, and the mouth below it.</summary>
    public void Snout(Ink color, Ink nose, float wide = 0.36f, float high = 0.26f, float deep = 0.26f, float size = 0.13f)
    {
        Muzzle(color, -0.3f, wide, high, deep);
        var tip = _snout.Front(0, -0.3f + high * 0.55f);
        // The mouth is two arcs side by side, each with the radius half, and lip is the height of
        // their ends. With the default sizes half is 0.1008 and lip is 0.1983 below the tip.
        float half = wide * 0.28f, lip = tip.Y - size * 0.75f - half;
        Paint(Eye, point =>
        {
            // Paint ignores depth, so without this the mouth would show on the back of the head
            // too.
            if (point.Z < 0.3f) return 1;
            float aside = Abs(point.X) - half, below = point.Y - lip;
            // Below lip this is the distance to a circle around x = half, which gives an arc from
            // x = 0 to 2 * half. Above lip the distance grows from the ends of the arc, so the
            // upper half of the circle is not drawn.
            float bow = below < 0 ? Abs(new Vector2(aside, below).Length() - half) : Abs(Abs(aside) - half) + below;
            // The second part is the upright line from the nose to the arcs. Taking 0.026 off the
            // distance turns both lines into strokes of that half width.
            return Math.Min(bow, Math.Max(Abs(point.X), Math.Max(lip - point.Y, point.Y - tip.Y))) - 0.026f;
        });
        Head(nose with { Gloss = 0.3f }, Join(0.06f, Ball(0, tip.Y + size * 0.15f, tip.Z - 0.02f, size, size * 0.62f, size * 0.7f),
            Ball(0, tip.Y - size * 0.3f, tip.Z, size * 0.5f, size * 0.5f, size * 0.5f)));
    }

    /// <summary>The broad snout of cows and horses.</summary>
    public void Nostrils(Ink color, Ink nostrils, float wide = 0.52f, float high = 0.34f, float deep = 0.34f)
    {
        Muzzle(color, -0.38f, wide, high, deep);
        var at = _snout.Front(wide * 0.4f, -0.3f);
        Head(nostrils, Ball(at.X, at.Y, at.Z - 0.01f, 0.055f, 0.075f, 0.03f).Twice());
        // Muzzle has just painted, so _makeUp cannot be null here.
        var (under, lips) = (_makeUp!, Light(nostrils.Shade(0.7f)));
        _makeUp = (point, plain) =>
            point.Z < 0 ? under(point, plain) : Mouth("smile", point.X, point.Y + 0.53f, lips, under(point, plain));
    }

    /// <summary>Cheeks of another colour, with fur that stands off at both sides.</summary>
    public void Cheeks(Ink color, float rise = 0.42f, float low = -0.36f)
    {
        _skin.Add(Join(0.05f, Rod(new(0.5f, -0.26f, 0.05f), new(1, -0.2f, -0.02f), 0.3f, 0.04f),
            Rod(new(0.45f, -0.42f, 0.05f), new(0.84f, -0.5f, 0), 0.24f, 0.04f)).Twice());
        // The edge of the colour rises towards the sides: with the default values it is at -0.36
        // in the middle and at 0.06 where x is 1.
        Paint(color, point => point.Y - low - rise * Abs(point.X));
    }

    // ---- ears ---------------------------------------------------------------

    static Solid Flat(Solid solid, float deep) => point => solid(point with { Z = point.Z / deep }) * deep;

    /// <summary>
    /// Flat squeezes the ears in depth. It divides Z before asking the solid and multiplies the
    /// result by the same number, so that distances are not overstated.
    /// </summary>
    public void PointedEars(Ink inside, Ink tip, float high = 1, float wide = 0.34f, float aside = 0.66f)
    {
        Vector3 foot = new(0.47f, 0.5f, 0), end = new(aside, high, 0);
        var dark = Light(tip);
        Head(_fur, Ear(1, 0), (point, plain) => point.Y > high - 0.25f ? dark : plain);
        // The inner ear is 0.6 as thick and ends at 0.82 of the way to the tip. Its z of 0.24
        // becomes 0.132 after the squeeze by 0.55, which brings it to the front of the outer ear.
        Head(inside, Ear(0.6f, 0.24f));

        Solid Ear(float size, float z)
        {
            Vector3 from = foot with { Z = z }, to = Vector3.Lerp(foot, end, 0.55f + 0.45f * size) with { Z = z };
            return Flat(Rod(from, to, wide * size, 0.05f * size).Carved(Vector3.Lerp(from, to, 0.3f), 8, 7), 0.55f).Twice();
        }
    }

    public void RoundEars(Ink color, Ink inside, float size = 0.3f, float x = 0.62f, float y = 0.66f)
    {
        Head(color, Gem(x, y, -0.08f, size, size, size * 0.6f, 10, 7).Twice());
        // The inside moves forward with the size: at 0.3 its middle is at 0.034, while that of the
        // ear is at -0.08.
        Head(inside, Ball(x, y - size * 0.06f, -0.08f + size * 0.38f, size * 0.62f, size * 0.62f, size * 0.3f).Twice());
    }

    public void LongEars(Ink inside)
    {
        Vector3 middle = new(0.36f, 0.94f, 0);
        // Both parts lean around the same point by the same angle, so the inside stays in place on
        // the ear.
        Head(_fur, Gem(middle.X, middle.Y, 0, 0.22f, 0.62f, 0.14f, 8, 8).Lean(middle, 0, -10).Twice());
        Head(inside, Ball(middle.X, middle.Y + 0.04f, 0.12f, 0.12f, 0.46f, 0.06f).Lean(middle, 0, -10).Twice());
    }

    public void HangingEars(Ink color) => Head(color, Join(0.1f, Ball(0.76f, 0.32f, 0.02f, 0.2f, 0.2f, 0.26f),
        Ball(0.9f, -0.12f, 0.08f, 0.19f, 0.46f, 0.3f)).Carved(new(0.86f, 0, 0.05f), 8, 7).Twice());

    /// <summary>Ears to both sides, below the horns.</summary>
    public void CowEars(Ink color, Ink inside, Ink horns)
    {
        Head(color, Flat(Rod(new(0.7f, 0.4f, 0), new(0.95f, 0.42f, 0), 0.17f, 0.12f), 0.7f).Twice());
        Head(inside, Flat(Rod(new(0.82f, 0.4f, 0.14f), new(0.94f, 0.42f, 0.14f), 0.09f, 0.07f), 0.7f).Twice());
        // The two rods share the point (0.54, 0.86) and the radius 0.11 there, so the horn bends
        // without a step.
        Head(horns, Join(0.05f, Rod(new(0.36f, 0.66f, 0), new(0.54f, 0.86f, 0), 0.14f, 0.11f),
            Rod(new(0.54f, 0.86f, 0), new(0.5f, 1.04f, 0), 0.11f, 0.04f)).Twice());
    }

    // ---- marks --------------------------------------------------------------

    static Solid Spot(float x, float y, float wide, float high, float right = 0) =>
        Ball(x, y, 0.7f, wide, high, 0.6f).Lean(new(x, y, 0), 0, right).Twice();

    /// <summary>Patches around both eyes, like those of a panda.</summary>
    public void Patches(Ink color) => Paint(color, Spot(0.33f, -0.04f, 0.19f, 0.26f, 32));

    /// <summary>A patch around one eye.</summary>
    public void Patch(Ink color) => Paint(color, Ball(0.46f, 0.2f, 0.5f, 0.38f, 0.56f, 0.9f));

    public void Mask(Ink color, Ink around)
    {
        // The wide surround has to be painted first, or it would cover the mask.
        Paint(around, Spot(0.42f, 0.04f, 0.5f, 0.32f, -12));
        Paint(color, Join(0.05f, Spot(0.34f, -0.04f, 0.24f, 0.2f), Spot(0.6f, -0.16f, 0.34f, 0.2f, -30)));
    }

    public void Stripes(Ink color, float sides = 1)
    {
        Paint(color, Join(0.01f, Rod(new(0, 0.46f, 0.62f), new(0, 0.8f, 0.2f), 0.04f, 0.08f),
            Rod(new(0.22f, 0.5f, 0.6f), new(0.28f, 0.76f, 0.2f), 0.03f, 0.07f)).Twice());
        // Only the sign of sides matters. Each stripe is a wedge that begins at 0.52 from the
        // middle and widens outwards: at 0.8 its half width is 0.084. The stripes also fan out, as
        // their height grows by 0.3 * y for each unit to the side.
        if (sides > 0)
            foreach (float y in (ReadOnlySpan<float>)[0.2f, -0.06f, -0.34f])
                Paint(color, point => Abs(point.Y - y - 0.3f * y * Abs(point.X)) - (Abs(point.X) - 0.52f) * 0.3f);
    }

    public void Whiskers(Ink color)
    {
        // The whiskers spread: 0.12 apart at the face, they end at -0.184 and -0.376, which is
        // 0.192 apart.
        foreach (float y in (ReadOnlySpan<float>)[-0.24f, -0.36f])
            Head(color, Rod(_face.Front(0.42f, y, -0.02f), new(1.06f, y * 1.6f + 0.2f, 0.36f), 0.022f, 0.014f).Twice());
    }

    /// <summary>
    /// Needs Snout or Nostrils before it, since the depth is read from _snout.
    /// </summary>
    public void Teeth() => Head(_white, Box(0.043f, -0.52f, _snout.Front(0, -0.44f).Z - 0.01f, 0.04f, 0.08f, 0.03f).Twice());

    public void Tongue()
    {
        // As with the teeth, the snout must exist by now. The root is sunk 0.05 behind its
        // surface, so no gap shows.
        var at = _snout.Front(0, -0.46f);
        Head(0xE8607A, Rod(at with { Z = at.Z - 0.05f }, new(0, -0.62f, at.Z - 0.01f), 0.08f, 0.09f));
    }

    /// <summary>Full cheeks, like those of a hamster.</summary>
    public void FullCheeks(Ink color)
    {
        Solid full = Ball(0.5f, -0.36f, 0.2f, 0.46f, 0.38f, 0.46f).Twice();
        _skin.Add(full);
        Paint(color, Join(0.1f, full.Grown(0.03f), Ball(0, -0.5f, 0.6f, 0.4f, 0.4f, 0.4f)));
    }

    public void Mane(Ink color)
    {
        // An even number, because the shades alternate: with an odd one the last lock and the
        // first would be neighbours of the same shade.
        const int locks = 10;
        for (int i = 0; i < locks; i++)
        {
            // The first lock is at the top and the others follow at steps of 36 degrees. Size runs
            // from 0.35 at the top to 0.45 at the bottom.
            float x = Cos(Tau * i / locks + PI / 2), y = Sin(Tau * i / locks + PI / 2), size = 0.4f - 0.05f * y;
            Vector3 middle = new(0.78f * x, 0.02f + 0.7f * y, -0.48f);
            var lobe = Gem(middle.X, middle.Y, middle.Z, size * 0.9f, size * 1.1f, 0.42f, 8, 5).Lean(middle, 0, 360f * i / locks);
            Head(color.Shade(i % 2 == 0 ? 1 : 0.88f), lobe);
        }
    }

    // ---- faces of their own -------------------------------------------------

    /// <summary>A frog's eyes on top of the head, and its broad mouth.</summary>
    public void FrogEyes(Ink around, Ink belly)
    {
        _skin.Add(Ball(0.46f, 0.56f, 0.14f, 0.36f, 0.36f, 0.32f).Twice());
        Paint(belly, Above);
        // The mouth follows the edge of the belly colour as a stroke of half width 0.028. Beyond
        // 0.56 from the middle the added term thins it, and it ends at 0.588.
        Paint(Eye, point => point.Z < 0 ? 1 : Abs(Above(point)) - 0.028f + Math.Max(0, Abs(point.X) - 0.56f));
        Paint(Eye, Spot(0.09f, -0.02f, 0.032f, 0.04f));
        Head(around, Ball(0.47f, 0.59f, 0.32f, 0.28f, 0.28f, 0.18f).Twice());
        Head(Eye with { Gloss = 0.4f }, Ball(0.46f, 0.58f, 0.43f, 0.17f, 0.19f, 0.1f).Twice());
        Head(_white, Ball(0.4f, 0.66f, 0.52f, 0.05f, 0.05f, 0.03f).Twice());

        // Below zero under a curve that is at -0.36 in the middle and at -0.27 where x is 0.5. As
        // a region for Paint it therefore colours what is under the curve.
        static float Above(Vector3 point) => point.Y + 0.36f - 0.36f * point.X * point.X;
    }

    public void OwlEyes(Ink around, Ink iris)
    {
        Paint(around, Spot(0.32f, -0.02f, 0.42f, 0.42f));
        var at = _face.Front(0.31f, 0.02f);
        // Iris, pupil and glint reach 0.07, 0.1 and 0.12 in front of the face, so each shows
        // before the one it lies on.
        Head(iris, Ball(at.X, at.Y, at.Z - 0.05f, 0.25f, 0.25f, 0.12f).Twice());
        Head(Eye with { Gloss = 0.4f }, Ball(at.X - 0.01f, at.Y, at.Z + 0.03f, 0.14f, 0.15f, 0.07f).Twice());
        Head(_white, Ball(at.X - 0.06f, at.Y + 0.06f, at.Z + 0.09f, 0.04f, 0.04f, 0.03f).Twice());
    }

    public void Beak(Ink color, float wide = 0.15f, float length = 0.14f)
    {
        var at = _face.Front(0, -0.2f);
        Head(color with { Gloss = 0.2f }, Rod(at, new(0, -0.33f, at.Z + length), wide, 0.04f).Carved(new(0, -0.23f, at.Z + 0.03f), 8, 6));
    }

    /// <summary>A penguin's face, in two arcs over the eyes.</summary>
    public void PenguinFace(Ink color) => Paint(color, Join(0.05f, Spot(0.3f, 0, 0.34f, 0.42f), Spot(0.22f, -0.4f, 0.5f, 0.3f)));

    public void KoalaNose(Ink color)
    {
        var at = _face.Front(0, -0.16f);
        Head(color with { Gloss = 0.25f }, Ball(0, -0.16f, at.Z, 0.18f, 0.27f, 0.15f));
        // Draws the bottom of a circle around (0, -0.4). Above -0.46 the added term makes the
        // stroke fade out, which leaves a short smile below the nose.
        Paint(Eye, point => point.Z < 0 ? 1
            : Abs(new Vector2(point.X, point.Y + 0.4f).Length() - 0.14f) - 0.024f + Math.Max(0, point.Y + 0.46f));
    }
}
