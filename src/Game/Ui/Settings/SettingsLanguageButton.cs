namespace Hollowmere.Ui;

/// <summary>Shows the language and offers the others, each by the name that its speakers give it.</summary>
public sealed class SettingsLanguageButton : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Text _text = null!;
    [Wire] Button _button = null!;

    List<string> _values = [];
    string _languageCode = "";

    public void Init(string languageCode)
    {
        _languageCode = languageCode;
        _text.Value = NameOf(languageCode);
        _button.SetOnClickListener(OnClicked);
    }

    public DropdownParameters CreateParameters()
    {
        bool allowChinese = Context.GetModel<IGameFeatureModel>().HasFeature(Feature.AllowChinese, out _, out _);
        _values = [.. Context.Localization.AvailableLocales.Where(code => allowChinese || !code.Contains("zh", StringComparison.Ordinal))];
        int selection = _values.FindIndex(code => code.Equals(_languageCode, StringComparison.OrdinalIgnoreCase));
        List<DropdownValue> entries = [.. _values.Select(static (code, index) => new DropdownValue(NameOf(code), null, index))];
        return new("game_language", "GUI096".Translate(), entries, Math.Max(0, selection), OnLanguageSelected);
    }

    public void OnLanguageSelected(int index)
    {
        if (_values.ElementAtOrDefault(index) is not { } code) return;
        Context.Settings.SetLanguage(code);
        Init(Context.Localization.SelectedLocale);                       // still the old language if the file of the new one can't be read
    }

    void OnClicked()
    {
        Context.Sounds.PlayAudioClip(GenericAudioClip.click);
        Context.Popups.Open(CreateParameters());
    }

    static string NameOf(string code) => LocalizationUtils.GetNativeName(code) ?? code;
}
