namespace Hollowmere.Ui;

/// <summary>A look that a text takes for a while.</summary>
/// <param name="Color">Of the letters.</param>
/// <param name="Outline">Around them; none leaves it as it is.</param>
/// <param name="Gradient">Over the colour.</param>
public readonly record struct TextStyle(Color Color, Color? Outline = null, ColorGradient? Gradient = null)
{
    public TextStyle(ColorGradient gradient) : this(Color.White, null, gradient) { }
}

/// <summary>The text of its object, which can change its look and find back to its own.</summary>
public sealed class StylizedText : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Stylesheet _stylesheet = null!;
    [Wire] string _boostColor = TextColor.Positive;

    TextStyle? _style;

    public string Content => Text.Value;
    public Color Color => Text.Color;

    Text Text => field ??= Get<Text>() ?? throw new InvalidOperationException($"{Object.Path} has no text.");

    public void Set(string? text) => Text.Value = text ?? "";

    /// <summary>Its own colour: one that is boosted shows it later.</summary>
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

    /// <summary>Shows that a boost is at work, unless the predicate denies it.</summary>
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

    /// <summary>What is coloured here does not take the colour of its ground.</summary>
    protected override void WhenCreated() => Text.Ground = null;

    protected override void WhenDisabled() => ResetStyle();

    void Apply(TextStyle style)
    {
        (Text.Color, Text.Gradient, Text.UseGradient) = (style.Color, style.Gradient, style.Gradient != null);
        if (style.Outline is { } outline) Text.Outline = outline;
    }
}
