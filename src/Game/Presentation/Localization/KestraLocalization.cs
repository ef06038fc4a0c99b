using System.Globalization;
using Hollowmere;
using SmartFormat;

namespace Corvane.Common.Localization;

/// <summary>Translates from the content's text files. What a language lacks is taken from English, what English lacks shows its key.</summary>
public sealed class KestraLocalization : ILocalization
{
    const string FallbackLocale = "en";

    readonly SmartFormatter _formatter = Smart.CreateDefaultSmartFormat();
    readonly string[] _folders;
    Dictionary<string, string> _fallback = [], _texts = [];
    CultureInfo _culture = CultureInfo.InvariantCulture;
    Action? _languageChanged;

    public KestraLocalization()
    {
        string content = Host.Current.Content;
        _folders = RuntimeData.IsDevelopment ? [Path.Combine(content, "text"), Path.Combine(content, "built", "text")] : [Path.Combine(content, "text")];
        AvailableLocales = [.. LanguageFile.Locales(_folders)];
        SelectedLocale = Known(Preferences.Get(LocalizationUtils.LanguageSetting, LocalizationUtils.GetLanguageByDevice()));
        LocalizationProvider.SetActiveInstance(this);
    }

    public bool IsInitialized { get; private set; }
    public IReadOnlyList<string> AvailableLocales { get; }
    public string SelectedLocale { get; private set; }

    public bool ShowTranslationCodes
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            _languageChanged?.Invoke();
        }
    }

    public Task Initialize() => Task.Run(Load);

    public void Load()
    {
        _fallback = LanguageFile.Read(_folders, FallbackLocale);
        LoadSelected();
        IsInitialized = true;
    }

    public bool SetSelectedLocale(string languageCode)
    {
        if (!AvailableLocales.Contains(languageCode)) return false;
        SelectedLocale = languageCode;
        Preferences.Set(LocalizationUtils.LanguageSetting, languageCode);
        LoadSelected();
        _languageChanged?.Invoke();
        return true;
    }

    public void RegisterLanguageChangedEvent(Action call) => _languageChanged += call;
    public void UnregisterLanguageChangedEvent(Action call) => _languageChanged -= call;

    public string Translate(string? translationCode, params object?[] args)
    {
        if (string.IsNullOrEmpty(translationCode))
        {
            Log.Warning("Can't translate null or empty string!", "Localization");
            return "";
        }
        if (ShowTranslationCodes) return translationCode;
        if (!_texts.TryGetValue(translationCode, out string? text) && !_fallback.TryGetValue(translationCode, out text))
        {
            if (IsInitialized) Log.Warning($"Translation doesn't exist. ID=\"{translationCode}\"", "Localization");
            return translationCode;
        }
        return args.Length == 0 ? text : _formatter.Format(_culture, text, args);
    }

    public void Dispose() => _languageChanged = null;

    void LoadSelected()
    {
        _texts = SelectedLocale == FallbackLocale ? _fallback : LanguageFile.Read(_folders, SelectedLocale);
        _culture = CultureInfo.GetCultureInfo(SelectedLocale);
    }

    string Known(string locale) => AvailableLocales.Contains(locale) ? locale : FallbackLocale;
}
