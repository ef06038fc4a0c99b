namespace Engine;

/// <summary>How thick the letters of a font are drawn. Lengths are shares of their size.</summary>
[Wire]
public sealed class Lettering
{
    /// <summary>By how much they are thicker than in the font's file.</summary>
    public float Dilate { get; set; }

    /// <summary>Times the width that a text wants for the line around its letters.</summary>
    public float OutlineThickness { get; set; } = 1;

    /// <summary>By how much the shadow below that line is wider.</summary>
    public float UnderlayDilate { get; set; }

    /// <summary>Clear: the shadow has the line's own colour.</summary>
    public Color UnderlayColor { get; set; }
}
