using System.Xml;
using System.Xml.Linq;
using System.Xml.XPath;

namespace Corvane.Common.Localization;

/// <summary>Reads one form of language file.</summary>
public abstract class DictionaryLoaderBase
{
    readonly string _content = Host.Current.Content;

    /// <summary>It can work on the game's thread only.</summary>
    public virtual bool NeedsEngine => false;

    /// <param name="path">Below the content folder, without the ending.</param>
    public abstract Dictionary<string, string> LoadDictionary(string path);

    protected bool HasTextAsset(string path) => File.Exists(Path.Combine(_content, path));

    protected string[] LoadTextAsset(string path) => HasTextAsset(path) ? File.ReadAllLines(Path.Combine(_content, path))
        : throw new ContentException($"The Dictionary you've been trying to load doesn't exist. path={path}");
}

/// <summary>Lines of a key, the separator, and the text as it stands. Of two with one key the later holds.</summary>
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

/// <summary>Items with an index in categories of a language, as translation tools export them. The first line is never read.</summary>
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

/// <summary>A file of settings.</summary>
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
