namespace Corvane.Common.Localization;

/// <summary>The languages of the game, and the class that loads their files.</summary>
[Wire]
public sealed class LocalizationConfigDefinition : DataAsset
{
    [Wire]
    public sealed class LanguageFilePath
    {
        public string Locale { get; set; } = "";

        /// <summary>The path below the content folder, without the extension.</summary>
        public string RelativePath { get; set; } = "";
        public bool IsForDevelopers { get; set; }
    }

    /// <summary>The full name of a <see cref="DictionaryLoaderBase"/>.</summary>
    public string DefaultDictionaryFileType { get; set; } = "";
    public List<LanguageFilePath> LanguageFilePaths { get; set; } = [];

    /// <summary>Returns a new object for each language on every call. They are not loaded yet.</summary>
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
    /// <summary>
    /// A lazy query: each search creates new objects, so that the texts of a language can be freed when another is chosen.
    /// </summary>
    readonly IEnumerable<LanguageFile> _languageFilesCache;

    public LocalizationConfig() => _languageFilesCache = LocalizationConfigDef.GetFiles();

    public LocalizationConfigDefinition LocalizationConfigDef { get; } = LoadConfigDefinition();

    public static LocalizationConfigDefinition LoadConfigDefinition() => Assets.Load<LocalizationConfigDefinition>("Configs/Localization");

    public static ILocalization CreateLocalization() => new KestraLocalization();

    public List<string> GetLocales() => [.. _languageFilesCache.Select(static file => file.Locale)];
    public LanguageFile? GetLanguageFile(string path) => _languageFilesCache.FirstOrDefault(file => file.Path == path);
    public LanguageFile? GetLanguageFileByLocale(string locale) => _languageFilesCache.FirstOrDefault(file => file.Locale == locale);
}
