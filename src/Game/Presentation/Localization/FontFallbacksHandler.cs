namespace Hollowmere.Presentation;

/// <summary>For templates that bring a font of their own: adapts it to the player's language, like the shared fonts.</summary>
public sealed class FontFallbacksHandler : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Font? _fontAsset;

    /// <summary>The fonts that are drawn thicker or thinner in some languages.</summary>
    [Wire] List<Font> _fontMaterials = [];

    protected override void WhenCreated()
    {
        if (_fontAsset == null) return;
        Context.SharedFonts.RegisterFontAsset(_fontAsset);
        _fontMaterials.ForEach(Context.SharedFonts.RegisterFontMaterial);
        Context.SharedFonts.ApplyOverrides();
    }
}
