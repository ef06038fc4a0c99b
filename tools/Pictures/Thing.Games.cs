/*
 * Builds the figures for minigame helps. RoundArrow and Cubes are the shared builders, and the
 * block and arrow figures only choose places, sizes and colours for them. CrateOnHook and Bench
 * add their solids directly.
 */
using static Pictures.Solids;

namespace Pictures;

/// <summary>What helps in a minigame.</summary>
sealed partial class Thing
{
    /// <summary>A flat arrow that goes round the middle, in degrees from above to the right.</summary>
    void RoundArrow(Ink color, float z, float radius, float wide, float from, float to)
    {
        // Nine angles make eight steps, so the divisor must stay one below the count.
        var way = Enumerable.Range(0, 9).Select(i => from + (to - from) * i / 8);
        // The outline runs along the outer edge, round the head and back along the inner edge. The
        // point lies 125 * wide / radius degrees past the end, about 2.2 widths of arc at any
        // radius, so to must exceed from.
        Add(color, Plate(z, 0.13f, [.. way.Select(angle => At(radius + wide / 2, angle)), At(radius + wide * 1.2f, to),
            At(radius, to + 125 * wide / radius), At(radius - wide * 1.2f, to),
            .. way.Reverse().Select(angle => At(radius - wide / 2, angle))], 0.02f));

        static Vector2 At(float radius, float angle) => radius * new Vector2(Sin(angle * PI / 180), Cos(angle * PI / 180));
    }

    void Again()
    {
        RoundArrow(0x2F8BE6, 0, 0.72f, 0.3f, -70, 32);
        // The first arrow plus 180 degrees.
        RoundArrow(0x2F8BE6, 0, 0.72f, 0.3f, 110, 212);
    }

    /// <summary>
    /// The size is half an edge: 0.44 at places 0.92 apart leaves gaps of 0.04.
    /// </summary>
    void Cubes(Ink color, float size, params Vector2[] places)
    {
        foreach (var at in places) Add(color, Box(at.X, at.Y, 0, size, size, size, 0.06f));
    }

    void TurnedBlock()
    {
        Cubes(0xF58A1A, 0.44f, new(-0.46f, 0.46f), new(-0.46f, -0.46f), new(0.46f, -0.46f));
        RoundArrow(0x2F8BE6, 0.36f, 0.74f, 0.24f, -6, 62);
    }

    void SwappedBlock()
    {
        Cubes(0x2F8BE6, 0.32f, new(-0.66f, 0.66f), new(-0.66f, 0), new(0, 0.66f));
        // The type is written out because a lone new(...) would be taken for the array itself.
        Cubes(0xFFB52E, 0.4f, new Vector2(0.62f, -0.62f));
        RoundArrow(0x3DB04C, 0.1f, 0.74f, 0.22f, 30, 76);
    }

    void CrateOnHook()
    {
        // The slings end at y = 0.02, the crate's top, -0.5 + 0.52.
        Add(0x39465C, Join(0.01f, Rod(new(0, 1.1f, 0), new(0, 0.7f, 0), 0.07f, 0.07f),
            Rod(new(0, 0.64f, 0), new(0.62f, 0.02f, 0), 0.065f, 0.065f).Twice()));
        Add(0xFFB52E, Box(0, 0.74f, 0, 0.22f, 0.17f, 0.16f, 0.03f));
        Add(0xD9995C, Box(0, -0.5f, 0, 0.74f, 0.52f, 0.6f));
        Add(0xA5683B, Join(0.01f, Box(0, -0.06f, 0, 0.78f, 0.09f, 0.64f), Box(0, -0.94f, 0, 0.78f, 0.09f, 0.64f),
            Box(0.68f, -0.5f, 0.58f, 0.1f, 0.5f, 0.06f).Twice()));
    }

    void Bench()
    {
        Add(0x39465C, Join(0.02f, Box(0.72f, -0.2f, -0.34f, 0.08f, 0.74f, 0.07f), Box(0.72f, -0.62f, 0.36f, 0.08f, 0.32f, 0.07f),
            Box(0.72f, -0.34f, 0, 0.08f, 0.06f, 0.4f)).Twice());
        for (int i = -1; i <= 1; i++) Add(0xC7813F, Box(0, -0.24f, 0.14f + i * 0.28f, 1, 0.06f, 0.12f));
        for (int i = 0; i < 2; i++) Add(0xC7813F, Box(0, 0.12f + i * 0.34f, -0.24f, 1, 0.13f, 0.06f));
    }
}
