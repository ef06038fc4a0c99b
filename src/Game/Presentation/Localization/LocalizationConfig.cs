namespace Corvane.Common.Localization;

/// <summary>The languages of the game, and what reads their files.</summary>
[Wire]
public sealed class LocalizationConfigDefinition : DataAsset
{
    [Wire]
    public sealed class LanguageFilePath
    {
        public string Locale { get; set; } = "";

        /// <summary>Below the content folder, without the ending.</summary>
        public string RelativePath { get; set; } = "";
        public bool IsForDevelopers { get; set; }
    }

    /// <summary>The full name of a <see cref="DictionaryLoaderBase"/>.</summary>
    public string DefaultDictionaryFileType { get; set; } = "";
    public List<LanguageFilePath> LanguageFilePaths { get; set; } = [];

    /// <summary>New ones each time, and not loaded yet.</summary>
    public IEnumerable<LanguageFile> GetFiles()
    {
        var loader = GetDictionaryLoader();
        return LanguageFilePaths.Where(static entry => !entry.IsForDevelopers || RuntimeData.IsDevelopment)
            .Select(entry => new LanguageFile(entry.RelativePath, entry.Locale, loader));
    }

    public DictionaryLoaderBase GetDictionaryLoader()
    {
        if (DefaultDictionaryFileType == "") throw new ContentException("Dictionary file type empty!");
        var type = typeof(DictionaryLoaderBase).Assembly.GetType(DefaultDictionaryFileType)
            ?? throw new ContentException($"Dictionary file type not found! {DefaultDictionaryFileType}");
        if (!type.IsSubclassOf(typeof(DictionaryLoaderBase)))
            throw new ContentException($"Loader not implementing DictionaryLoaderBase! {DefaultDictionaryFileType}");
        return (DictionaryLoaderBase)Activator.CreateInstance(type)!;
    }
}

/// <summary>Finds the file of a language.</summary>
public sealed class LocalizationConfig
{
    /// <summary>A query: every search makes its files anew, so that a language that is left takes its texts with it.</summary>
    readonly IEnumerable<LanguageFile> _languageFilesCache = LoadConfigDefinition().GetFiles();

    public static LocalizationConfigDefinition LoadConfigDefinition() => Assets.Load<LocalizationConfigDefinition>("Configs/Localization");

    public static ILocalization CreateLocalization() => new KestraLocalization();

    public List<string> GetLocales() => [.. _languageFilesCache.Select(static file => file.Locale)];
    public LanguageFile? GetLanguageFileByLocale(string locale) => _languageFilesCache.FirstOrDefault(file => file.Locale == locale);
}
