namespace Engine;

/// <summary>Colour and surface of a face. Paint 1 and 2 are multiplied by the two paints that each model chooses for itself.</summary>
public readonly record struct Ink(int Rgb, int Paint = 0, float Gloss = 0, float Sway = 0, float Glow = 0)
{
    public static implicit operator Ink(int rgb) => new(rgb);

    /// <summary>The colour as a vertex stores it: its alpha tells which paint multiplies it.</summary>
    public Color32 Color => new((byte)(Rgb >> 16), (byte)(Rgb >> 8), (byte)Rgb, (byte)(Paint * 127.5f + 0.5f));

    public Ink Shade(float by) => this with { Rgb = by > 1 ? Blend(Rgb, 0xFFFFFF, by - 1) : Blend(0, Rgb, by) };

    public static int Blend(int a, int b, float t)
    {
        return Channel(16) | Channel(8) | Channel(0);
        int Channel(int shift) => (int)((a >> shift & 255) * (1 - t) + (b >> shift & 255) * t) << shift;
    }
}
