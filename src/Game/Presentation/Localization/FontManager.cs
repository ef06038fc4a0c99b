namespace Hollowmere.Presentation;

/// <summary>Keeps the fonts fit for the player's language, also those that a screen brings along later.</summary>
public sealed class FontManager : ManagerBase<FontManagerBehaviour>
{
    public void RegisterFontAsset(Font fontAsset) => ActiveBehaviour?.AddFontAsset(fontAsset);
    public void ApplyOverrides() => ActiveBehaviour?.ApplyOverrides();
}

public sealed partial class PresentationContext
{
    public FontManager SharedFonts => GetManager<FontManager>()!;
}
