namespace Hollowmere.Ui;

/// <summary>A temporary look of a text.</summary>
/// <param name="Color">The colour of the letters.</param>
/// <param name="Outline">The colour of the outline; null leaves it as it is.</param>
/// <param name="Gradient">A gradient over the colour.</param>
public readonly record struct TextStyle(Color Color, Color? Outline = null, ColorGradient? Gradient = null)
{
    public TextStyle(ColorGradient gradient) : this(Color.White, null, gradient) { }
}

/// <summary>Gives the text of its object a temporary look, and restores the original one.</summary>
public sealed class StylizedText : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Stylesheet _stylesheet = null!;
    [Wire] string _boostColor = TextColor.Positive;

    TextStyle? _style;

    public string Content => Text.Value;
    public Color Color => Text.Color;

    Text Text => field ??= Get<Text>() ?? throw new InvalidOperationException($"{Object.Path} has no text.");

    public void Set(string? text) => Text.Value = text ?? "";

    /// <summary>Sets the original colour. While the text has a temporary look, the colour is only visible after that.</summary>
    public void Set(Color color)
    {
        if (_style is { } own) _style = own with { Color = color };
        else Text.Color = color;
    }

    public void Set(TextStyle style)
    {
        _style ??= new(Text.Color, Text.Outline, Text.UseGradient ? Text.Gradient : null);
        Apply(style);
    }

    /// <summary>Gives the text the colour of boosted values, unless the predicate returns false.</summary>
    public void Boostify(Func<bool>? predicate = null)
    {
        if (predicate?.Invoke() == false) ResetStyle();
        else Set(new TextStyle(_stylesheet.GetColor(_boostColor)));
    }

    public void ResetStyle()
    {
        if (_style is { } own) Apply(own);
        _style = null;
    }

    /// <summary>Keeps the text from taking its colour from the image behind it, since this component sets it.</summary>
    protected override void WhenCreated() => Text.Ground = null;

    protected override void WhenDisabled() => ResetStyle();

    void Apply(TextStyle style)
    {
        (Text.Color, Text.Gradient, Text.UseGradient) = (style.Color, style.Gradient, style.Gradient != null);
        if (style.Outline is { } outline) Text.Outline = outline;
    }
}
