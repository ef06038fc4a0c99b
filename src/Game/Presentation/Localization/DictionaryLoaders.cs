using System.Xml;
using System.Xml.Linq;
using System.Xml.XPath;

namespace Corvane.Common.Localization;

/// <summary>Reads language files of one format.</summary>
public abstract class DictionaryLoaderBase
{
    readonly string _content = Host.Current.Content;

    /// <summary>Whether the loader works on the main thread only.</summary>
    public virtual bool NeedsEngine => false;

    /// <param name="path">The path below the content folder, without the extension.</param>
    public abstract Dictionary<string, string> LoadDictionary(string path);

    protected bool HasTextAsset(string path) => File.Exists(Path.Combine(_content, path));

    protected string[] LoadTextAsset(string path) => HasTextAsset(path) ? File.ReadAllLines(Path.Combine(_content, path))
        : throw new ContentException($"The Dictionary you've been trying to load doesn't exist. path={path}");
}

/// <summary>Reads lines that consist of a key, the separator and the text. If a key occurs twice, the last text wins.</summary>
public sealed class CsvDictionaryLoader : DictionaryLoaderBase
{
    const string Separator = "*#*";

    public override Dictionary<string, string> LoadDictionary(string path)
    {
        var texts = new Dictionary<string, string>();
        foreach (string line in LoadTextAsset(path + ".txt"))
            if (line.Split(Separator, 2) is [{ Length: > 0 } key, var text]) texts[key] = text;
        return texts;
    }
}

/// <summary>
/// Reads the XML files that translation tools export: a language has categories, which contain items with an index, the key. The first line
/// is skipped.
/// </summary>
public sealed class XmlDictionaryLoader : DictionaryLoaderBase
{
    public override Dictionary<string, string> LoadDictionary(string path)
    {
        try
        {
            var document = XDocument.Parse(string.Join('\n', LoadTextAsset(path + ".xml").Skip(1)));
            return document.XPathSelectElements("/xml/language/category/item[@index]")
                .ToDictionary(static item => item.Attribute("index")!.Value, static item => item.Value);
        }
        catch (XmlException problem)
        {
            Log.Error($"Language file '{path}' couldn't be loaded:\n{problem.Message}");
            return [];
        }
    }
}

/// <summary>Reads the texts from a data asset.</summary>
public sealed class KestraDictionaryLoader : DictionaryLoaderBase
{
    public override bool NeedsEngine => true;

    public override Dictionary<string, string> LoadDictionary(string path) =>
        Assets.Load<KestraLanguageFileDefinition>(path).ToDictionary();
}

[Wire]
public sealed class KestraLanguageFileDefinition : DataAsset
{
    [Wire]
    public sealed class KeyValuePair
    {
        public string Key { get; set; } = "";
        public string Value { get; set; } = "";
    }

    public List<KeyValuePair> Dictionary { get; set; } = [];

    public Dictionary<string, string> ToDictionary() => Dictionary.ToDictionary(static pair => pair.Key, static pair => pair.Value);
}
