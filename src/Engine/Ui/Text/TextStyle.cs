namespace Engine;

enum LetterCase : byte { AsWritten, Upper, Lower, SmallCapitals }

/// <summary>A length that a tag gives in canvas units or as a share.</summary>
readonly record struct TagLength(float Value, bool Share)
{
    public float Of(float whole) => Share ? Value * whole : Value;
}

/// <summary>How one stretch of a text looks and behaves: what the tags around it say.</summary>
readonly record struct TextStyle
{
    public TextStyle() { }

    public bool Bold { get; init; }
    public bool Italic { get; init; }
    public bool NoBreak { get; init; }
    public bool Underline { get; init; }
    public bool Strikethrough { get; init; }
    public LetterCase Case { get; init; }
    /// <summary>1 for superscript, -1 for subscript.</summary>
    public sbyte Script { get; init; }
    public Color? Color { get; init; }
    public float? Alpha { get; init; }
    public Color? UnderlineColor { get; init; }
    public Color? StrikeColor { get; init; }
    public string? Gradient { get; init; }
    /// <summary>The size as a multiple of the text's own.</summary>
    public float Size { get; init; } = 1;
    public Align? Align { get; init; }
    public TagLength? LineHeight { get; init; }
    public TagLength? LineIndent { get; init; }
    public string? Link { get; init; }
    public string? Sprite { get; init; }
}
