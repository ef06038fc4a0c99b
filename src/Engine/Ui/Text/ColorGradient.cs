namespace Engine;

/// <summary>A colour for each corner of a letter.</summary>
public sealed class ColorGradient : DataAsset
{
    [Wire]
    public Color TopLeft { get; set; } = Color.White;
    [Wire]
    public Color TopRight { get; set; } = Color.White;
    [Wire]
    public Color BottomLeft { get; set; } = Color.White;
    [Wire]
    public Color BottomRight { get; set; } = Color.White;

    /// <summary>Returns the colour at a place in the letter, from (0, 0) at the lower left to (1, 1) at the upper right.</summary>
    public Color At(Vector2 place) =>
        Color.Lerp(Color.Lerp(BottomLeft, BottomRight, place.X), Color.Lerp(TopLeft, TopRight, place.X), place.Y);
}
