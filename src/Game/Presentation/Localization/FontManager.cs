namespace Hollowmere.Presentation;

/// <summary>Adapts the fonts to the player's language, including those that a screen adds later.</summary>
public sealed class FontManager : ManagerBase<FontManagerBehaviour>
{
    public void RegisterFontAsset(Font fontAsset) => ActiveBehaviour?.AddFontAsset(fontAsset);

    /// <summary>Adds a font that is drawn thicker or thinner in some languages, like the shared ones.</summary>
    public void RegisterFontMaterial(Font material) => ActiveBehaviour?.AddFontMaterial(material);
    public void ApplyOverrides() => ActiveBehaviour?.ApplyOverrides();
}

public sealed partial class PresentationContext
{
    public FontManager SharedFonts => GetManager<FontManager>()!;
}
