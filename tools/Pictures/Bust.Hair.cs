/*
 * Shapes the hair of people. Most styles carve a large rounded solid, cut the face free from it
 * and hand it to Hair, which collects solids in _hair under a single colour. Styles can therefore
 * be combined, as Tousled does with Short, but the last colour given holds for them all. Fringe is
 * cut from _face and needs the face to be there first. Braid goes to Head instead, so that its
 * band can have another colour.
 */
using static Pictures.Solids;

namespace Pictures;

sealed partial class Bust
{
    /// <summary>
    /// This is not hair but the space that Bob and Curls cut out in front, so that the face stays
    /// visible.
    /// </summary>
    static readonly Solid Forehead = Ball(0, -0.18f, 0.75f, 0.66f, 0.72f, 0.75f);

    /// <summary>Adds hair. All hair of a head becomes one solid.</summary>
    void Hair(Ink color, Solid solid)
    {
        // Each call replaces the colour, also for hair that was added before.
        _hairColor = color;
        _hair.Add(solid);
    }

    public void Short(Ink color)
    {
        // The cutters free the face and both ears, and the box takes off what hangs below them.
        Solid face = Ball(0, -0.25f, 0.8f, 0.78f, 0.66f, 0.86f), ears = Ball(0.9f, -0.3f, 0.1f, 0.3f, 0.42f, 0.34f).Twice();
        Hair(color, Pebble(0, 0.08f, -0.14f, 0.84f, 0.88f, 0.78f, 2.2f).Carved(new(0, 0.08f, -0.14f))
            .Cut(Join(0.1f, face, ears, Box(0, -1.25f, 0, 2, 1, 2)), 0.06f));
    }

    /// <summary>Hair down to the chin.</summary>
    public void Bob(Ink color) => Hair(color, Pebble(0, 0.02f, -0.12f, 0.97f, 0.95f, 0.82f, 2.5f).Carved(new(0, 0.02f, -0.12f))
        .Cut(Join(0.15f, Forehead, Ball(0, -1.1f, 0.1f, 0.62f, 0.45f, 0.9f)), 0.1f));

    /// <summary>The hair that is left around a bald head.</summary>
    public void Sides(Ink color) =>
        Hair(color, Join(0.1f, Ball(0.74f, 0.12f, -0.2f, 0.19f, 0.26f, 0.3f), Ball(0.68f, -0.12f, -0.34f, 0.2f, 0.3f, 0.3f)).Twice());

    public void Curls(Ink color)
    {
        Solid crown = Gem(0, 0.5f, -0.15f, 0.78f, 0.62f, 0.74f, 10), neck = Ball(0, -0.2f, -0.4f, 0.7f, 0.6f, 0.5f);
        // The curls of one side are joined first and then doubled. The cut comes last, so that no
        // curl covers the face.
        var sides = Join(0.02f, Gem(0.3f, 0.74f, 0.12f, 0.42f, 0.36f, 0.42f, 8), Gem(0.62f, 0.34f, -0.12f, 0.46f, 0.46f, 0.48f, 8),
            Gem(0.74f, -0.2f, -0.16f, 0.4f, 0.42f, 0.44f, 8));
        Hair(color, Join(0.02f, crown, neck, sides.Twice()).Cut(Forehead, 0.06f));
    }

    public void Tousled(Ink color)
    {
        // The locks are added after Short has made its cut. They are not cut themselves and can
        // fall over the forehead.
        Short(color);
        Lock(0.1f, 0.7f, 0.5f, -0.34f, 0.36f, 0.7f);
        Lock(0.2f, 0.7f, 0.5f, 0.16f, 0.36f, 0.78f);
        Lock(0.3f, 0.66f, 0.4f, 0.55f, 0.34f, 0.6f);
        Lock(-0.3f, 0.66f, 0.4f, -0.66f, 0.3f, 0.46f);
        Lock(0, 0.85f, 0, 0.15f, 1.1f, -0.02f);
        Lock(0.3f, 0.8f, 0, 0.55f, 0.98f, 0.05f);
        Lock(-0.3f, 0.8f, 0, -0.38f, 1.02f, 0.05f);

        void Lock(float x, float y, float z, float endX, float endY, float endZ) =>
            Hair(color, Rod(new(x, y, z), new(endX, endY, endZ), 0.2f, 0.05f));
    }

    /// <summary>Hair on the forehead, from its parting to both sides.</summary>
    public void Fringe(Ink color) => Hair(color, _face.Cloth(0.075f, [new(0, 0.8f), new(0.9f, 0.8f), new(0.9f, -0.24f), new(0.77f, -0.2f),
        new(0.66f, 0.14f), new(0.43f, 0.32f), new(0.2f, 0.42f), new(0, 0.46f)], x: 0.1f));

    /// <summary>
    /// Only the knot on top, to be combined with a style that covers the head.
    /// </summary>
    public void Bun(Ink color) => Hair(color, Gem(0, 1, -0.2f, 0.32f, 0.29f, 0.32f, 8));

    /// <summary>A braid over one shoulder, if the side is 1 or -1, or over both, if it is 2.</summary>
    public void Braid(Ink color, Ink band, float side = 1)
    {
        for (int i = 0; i < 6; i++)
        {
            // Runs from 0 to 1 down the braid. The beads shrink and come forward from behind the
            // shoulder: z goes from -0.16 to about 0.455.
            float low = i / 5f;
            // Min turns a side of 2 into 1, so the bead is built at the right distance and then
            // doubled below. A side of -1 stays as it is and puts the braid on the other shoulder.
            var part = Ball((0.7f - 0.06f * low) * Math.Min(side, 1), -0.3f - 0.82f * low, -0.16f + 0.62f * Sin(low * 1.7f),
                0.165f - 0.05f * low, 0.135f - 0.03f * low, 0.15f - 0.04f * low);
            Head(i == 5 ? band : color, side == 2 ? part.Twice() : part);
        }
    }
}
