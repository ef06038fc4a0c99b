namespace Hollowmere.Ui;

/// <summary>The looks that code and content call by name.</summary>
public sealed class Stylesheet : DataAsset
{
    readonly Dictionary<Type, Kind> _kinds = [];

    [Wire] List<ButtonStyle> _buttonStyles = [];
    [Wire] List<Styles.TextStyle> _textStyles = [];
    [Wire] List<ColorStyle> _colorStyles = [];
    [Wire] List<SliderStyle> _sliderStyles = [];

    /// <summary>Returns the style of this name, or else the default one of its kind.</summary>
    public TStyle? GetStyle<TStyle>(string? styleName) where TStyle : Style
    {
        var kind = _kinds.GetValueOrDefault(typeof(TStyle));
        var style = kind?.ByName.GetValueOrDefault(styleName ?? "") ?? kind?.Default;
        if (style == null) Log.Error($"No style is available for type '{typeof(TStyle).Name}' with name '{styleName}'.");
        return style as TStyle;
    }

    public Color GetColor(string styleName) => GetStyle<ColorStyle>(styleName) ?? Color.White;

    protected override void WhenLoaded()
    {
        InitStyles(_buttonStyles);
        InitStyles(_textStyles);
        InitStyles(_colorStyles);
        InitStyles(_sliderStyles);
    }

    void InitStyles<TStyle>(List<TStyle> source) where TStyle : Style
    {
        var byName = new Dictionary<string, Style>();
        foreach (var style in source) byName[style.Name] = style;
        _kinds[typeof(TStyle)] = new(byName, source.Find(static style => style.IsDefault) ?? source.FirstOrDefault());
    }

    sealed record Kind(Dictionary<string, Style> ByName, Style? Default);
}
