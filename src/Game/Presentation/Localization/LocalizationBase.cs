/*
 * Looks up a key in the current language's file, then in the fallback file, and fills in the
 * arguments. Subclasses choose when the files are loaded and how Translate formats; they must set
 * a loaded FallbackLanguageFile before the first ChangeLanguage, because a lookup reads it without
 * a null check once a language is current. ChangeLanguage is the one place that switches the file,
 * the culture and the listeners together. Until it has run, keys come back untranslated and
 * SetSelectedLocale refuses.
 */
using SmartFormat;

namespace Corvane.Common.Localization;

/// <summary>
/// Translates from two files: what the player's language lacks is taken from the fallback, what that lacks shows its key.
/// </summary>
public abstract class LocalizationBase : ILocalization
{
    protected const string FallbackLocale = "en";

    /// <summary>
    /// Shared by all instances and built on first use, either by PrepareFormatter or by the first
    /// SmartTranslate that has arguments.
    /// </summary>
    static readonly Lazy<SmartFormatter> Formatter = new(static () => Smart.CreateDefaultSmartFormat());

    LanguageFile? _currentLanguageFile;

    event Action? OnLanguageChanged;

    protected LocalizationBase() => AvailableLocales = Config.GetLocales();

    public bool IsInitialized => _currentLanguageFile != null;
    public IReadOnlyList<string> AvailableLocales { get; }
    public string SelectedLocale => _currentLanguageFile?.Locale ?? StartLocale;

    public bool ShowTranslationCodes
    {
        get;
        set
        {
            // Setting the same value again must not make the listeners translate everything anew.
            if (field == value) return;
            field = value;
            OnLanguageChanged?.Invoke();
        }
    }

    protected LocalizationConfig Config { get; } = new();
    protected LanguageFile? FallbackLanguageFile { get; set; }

    /// <summary>The language that the player has chosen, otherwise that of the system; English if the game does not have it.</summary>
    protected string StartLocale
    {
        get
        {
            string wish = Preferences.Get(LocalizationUtils.LanguageSetting, LocalizationUtils.GetLanguageByDevice());
            // A saved code that is not among the locales is not used: with "en" and "de"
            // available, "fr" gives "en".
            return AvailableLocales.Contains(wish) ? wish : FallbackLocale;
        }
    }

    public abstract Task Initialize();
    public abstract string Translate(string? translationCode, params object?[] args);

    public string SmartTranslate(string? translationCode, params object?[] args)
    {
        string text = TextOf(translationCode);
        // Without arguments the text skips the formatter, so braces and plural forms in it stay as
        // they are written.
        return args.Length == 0 ? text : Formatter.Value.Format(CultureInfo.CurrentCulture, text, args);
    }

    public virtual bool SetSelectedLocale(string languageCode)
    {
        if (!IsInitialized) return false;
        if (Config.GetLanguageFileByLocale(languageCode) is not { } file)
        {
            LogWarning($"Non-existing locale selected! locale={languageCode}");
            return false;
        }
        ChangeLanguage(file);
        return true;
    }

    /// <summary>
    /// Changes the language, and with it the format of numbers, dates and plurals, whatever the system's language. The testers' languages
    /// (qps-…) use the English formats.
    /// </summary>
    public void ChangeLanguage(LanguageFile languageFile)
    {
        // Loading comes first: if it throws, the old language and culture stay and no listener is
        // called.
        languageFile.Load();
        _currentLanguageFile = languageFile;
        // For example, "qps-ploc" gets the culture "en", while "de" gets its own.
        CultureInfo.DefaultThreadCurrentCulture = CultureInfo.GetCultureInfo(
            languageFile.Locale.StartsWith("qps-", StringComparison.Ordinal) ? FallbackLocale : languageFile.Locale);
        // Called last, since listeners read the new file and format with the new culture.
        OnLanguageChanged?.Invoke();
    }

    public void RegisterLanguageChangedEvent(Action call) => OnLanguageChanged += call;
    public void UnregisterLanguageChangedEvent(Action call) => OnLanguageChanged -= call;

    public string GetCurrentLanguageFilePath() => _currentLanguageFile?.Path ?? "";
    public string GetFallbackLanguageFilePath() => FallbackLanguageFile?.Path ?? "";
    public Font? GetCurrentLanguageDefaultFont() => _currentLanguageFile?.Font;
    public string? InverseTranslate(string translationValue) => _currentLanguageFile?.SearchKey(translationValue);
    /// <summary>
    /// Raises no event, so a text already on display keeps its old words until it is translated
    /// again.
    /// </summary>
    public void OverrideKey(string key, string value) => _currentLanguageFile?.Override(key, value);
    public void OverrideFallbackKey(string key, string value) => FallbackLanguageFile?.Override(key, value);

    public void Dispose()
    {
        OnLanguageChanged = null;
        GC.SuppressFinalize(this);
    }

    /// <summary>Initializes the formatter in advance, since its first use takes longer than a frame.</summary>
    protected static void PrepareFormatter() => Formatter.Value.Format(CultureInfo.InvariantCulture, "{0}", 0);

    protected string FormatArgs(string rawString, object?[] args) =>
        args.Length == 0 ? rawString : string.Format(CultureInfo.CurrentCulture, rawString, args);

    protected string TextOf(string? translationCode)
    {
        if (string.IsNullOrEmpty(translationCode))
        {
            LogWarning("Can't translate null or empty string!");
            return "";
        }
        // The key is returned before any lookup, so SmartTranslate still formats the key itself if
        // there are arguments.
        if (ShowTranslationCodes || _currentLanguageFile is not { } current) return translationCode;
        if (current.ContainsKey(translationCode)) return current.GetValue(translationCode);
        // A key missing from the current file is logged in both cases; only one that the fallback
        // lacks too is shown as the key.
        bool known = FallbackLanguageFile!.ContainsKey(translationCode);
        LogWarning(known ? $"Entry not exist in this language! {translationCode}" : $"Translation doesn't exist. ID=\"{translationCode}\"");
        return known ? FallbackLanguageFile.GetValue(translationCode) : translationCode;
    }

    void LogWarning(string message) =>
        Log.Warning($"{message};\nDefault language file: {GetFallbackLanguageFilePath()}", "Localization");
}
