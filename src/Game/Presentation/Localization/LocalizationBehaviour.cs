/*
 * Writes prefix, translated text and suffix into the Text component of its own object. Each setter
 * stores its value and translates at once, and the language event runs the same Translate with the
 * stored values. Callers usually start with Handle, which adds the component if needed and returns
 * it for chaining.
 */
namespace Corvane.Common.Localization;

/// <summary>Keeps the text of the same object translated, also when the language changes.</summary>
public sealed class LocalizationBehaviour : Behaviour
{
    string _prefix = "", _suffix = "";
    object?[] _variables = [];
    /// <summary>
    /// Stays null until the font is first about to be replaced.
    /// </summary>
    Font? _initialFont;

    [Wire, LocaKey]
    public string TranslationId { get; set; } = "";
    [Wire]
    public bool UseSmart { get; set; }

    /// <summary>Whether the text uses the font of its language, if that has its own.</summary>
    [Wire]
    public bool OverrideFont { get; set; }

    public LocalizationBehaviour AddPrefix(string value)
    {
        _prefix = value;
        return GetTranslation();
    }

    public LocalizationBehaviour AddSuffix(string value)
    {
        _suffix = value;
        return GetTranslation();
    }

    public LocalizationBehaviour SetTextVariables(params object?[] value)
    {
        // Kept so that a language change can format the new text with the same arguments.
        _variables = value;
        return GetTranslation();
    }

    /// <summary>Binds a text component to a key; without a key the text is empty.</summary>
    public static LocalizationBehaviour? Handle(Text? textComponent, string? translationId, params object?[] args)
    {
        if (!textComponent.Alive())
        {
            Hollowmere.Log.Error("Text component you are trying to handle is null.");
            return null;
        }
        var behaviour = GetLocalisationBehaviour(textComponent);
        behaviour.TranslationId = translationId ?? "";
        // Translate returns early without a key, so the old text has to be cleared here.
        if (behaviour.TranslationId == "") textComponent.Value = "";
        // Setting the key alone refreshes nothing; this call does, and it also replaces the
        // arguments of an earlier Handle.
        return behaviour.SetTextVariables(args);
    }

    public static LocalizationBehaviour GetLocalisationBehaviour(Text textComponent) =>
        textComponent.Object.GetOrAddComponent<LocalizationBehaviour>();

    protected override void WhenCreated()
    {
        LocalizationProvider.RegisterLanguageChangedEvent(Translate);
        Translate();
    }

    protected override void WhenDestroyed() => LocalizationProvider.UnregisterLanguageChangedEvent(Translate);

    LocalizationBehaviour GetTranslation()
    {
        Translate();
        return this;
    }

    void Translate()
    {
        // A disabled component skips the update, so its text stays as it was until a later call
        // translates it.
        if (TranslationId == "" || !Enabled) return;
        var text = Get<Text>()
            ?? throw new InvalidOperationException($"Text component is missing from LocalisationBehaviour: {Object.Path}");
        string words = UseSmart
            ? LocalizationProvider.SmartTranslate(TranslationId, _variables)
            : LocalizationProvider.Translate(TranslationId, _variables);
        text.Value = _prefix + words + _suffix;
        if (!OverrideFont) return;
        // Only the first font is remembered: after switching to a language with its own font and
        // on to one without, the text gets this one back.
        _initialFont ??= text.Font;
        text.Font = LocalizationProvider.GetCurrentLanguageDefaultFont() ?? _initialFont;
    }
}
