namespace Engine;

/// <summary>The fonts and gradients that texts name.</summary>
sealed class Fonts
{
    readonly Dictionary<string, ColorGradient?> _gradients = [];
    Font? _default;

    /// <summary>The font of texts that name none: content/fonts/Text.xml.</summary>
    public Font Default => _default ??= Assets.Find<Font>("Text") ?? new Font { File = "Text.xml" };

    public static ColorGradient? Gradient(string name)
    {
        var known = Host.Current.Get<Fonts>()._gradients;
        if (!known.TryGetValue(name, out var gradient)) known[name] = gradient = Assets.Find<ColorGradient>(name);
        return gradient;
    }
}
