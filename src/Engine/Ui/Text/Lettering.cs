namespace Engine;

/// <summary>How thick the letters of a font are drawn. Lengths are shares of their size.</summary>
[Wire]
public class Lettering
{
    /// <summary>By how much the letters are thicker than in the font's file.</summary>
    public float Dilate { get; set; }

    /// <summary>A factor for the width of outlines.</summary>
    public float OutlineThickness { get; set; } = 1;

    /// <summary>By how much the shadow below the outline is wider than the outline.</summary>
    public float UnderlayDilate { get; set; }

    /// <summary>The colour of the shadow; if transparent, that of the outline.</summary>
    public Color UnderlayColor { get; set; }
}
