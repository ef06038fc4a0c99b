/*
 * Loads language files and checks which texts come out of them, in which number format. The tests
 * of the loaders and of the choice of a language write tiny files and a config that names them
 * into a content folder, which has to exist before the localization objects look for it. Two
 * further tests hold the real translations to rules that a translator can easily break. One loads
 * them through the game's own config, the other reads the tables as plain lines.
 */
using System.Text.RegularExpressions;

namespace Hollowmere.GameTests;

/// <summary>
/// Runs alone, since the chosen language changes the number format of the whole process, also for the games of other tests.
/// </summary>
[Collection("alone")]
public sealed class LocalizationTests
{
    /// <summary>
    /// Each case hides a trap beside the key A. The table has a remark, doubled quotation marks and
    /// a key B without text, which must not be listed. In the second form the later A replaces the
    /// earlier one, an empty key is dropped, and only the first separator splits the line. The
    /// third has a line before its XML and markup within the text.
    /// </summary>
    [Theory]
    [InlineData("TextTableLoader", "text/en.csv", "key,text,args\n# a remark\nA,\"Say \"\"hi\"\", {0}\",0 name\nB,,\n", "Say \"hi\", {0}")]
    [InlineData("CsvDictionaryLoader", "text/en.txt", "A*#*old\n\n*#*nobody's\nA*#*one*#*two", "one*#*two")]
    [InlineData("XmlDictionaryLoader", "text/en.xml",
        "skipped\n<xml><language><category><item index='A'>so <b>bold</b></item></category></language></xml>", "so bold")]
    [InlineData("KestraDictionaryLoader", "settings/text/en.xml",
        "<KestraLanguageFileDefinition><dictionary key='A' value='plain' /></KestraLanguageFileDefinition>", "plain")]
    public void Every_form_of_language_file_is_read(string loader, string file, string text, string expected)
    {
        using var content = new ContentFolder(Config(loader), (file, text));
        var english = new LocalizationConfig().GetLanguageFileByLocale("en")!;
        english.Load();
        Assert.Equal(["A"], english.GetKeys());
        Assert.Equal(expected, english.GetValue("A"));
    }

    [Fact]
    public void What_a_language_lacks_comes_from_English_and_then_shows_its_key()
    {
        using var content = new ContentFolder(Config("TextTableLoader"),
            ("text/en.csv", "key,text\nTrains,{0} {0:plural:train|trains}\nShip,Ship {0}"),
            ("text/de.csv", "key,text\nTrains,{0} {0:plural:Zug|Züge}"));
        using var texts = new Localization(null, setActiveInstance: false);
        int changes = 0;
        texts.RegisterLanguageChangedEvent(() => changes++);
        // The tuple is evaluated from left to right, so the count is read after both choices: the
        // unknown "fr" is refused without an event, and "de" raises one.
        Assert.Equal((false, true, 1), (texts.SetSelectedLocale("fr"), texts.SetSelectedLocale("de"), changes));
        // German lacks "Ship", so the English text is used, but the number in it still gets the
        // German comma. "Bus" is in neither file and comes back as its own key.
        Assert.Equal(
            ["2 Züge", "Ship 1,5", "Bus", ""],
            [texts.SmartTranslate("Trains", 2), texts.Translate("Ship", 1.5), texts.Translate("Bus"), texts.Translate(null)]);
        Assert.Equal("12.532 am 26. Dezember", $"{12532:N0} am {new DateTime(2026, 12, 26):M}");
        texts.SetSelectedLocale("en");
        Assert.Equal("12,532 on December 26", $"{12532:N0} on {new DateTime(2026, 12, 26):M}");

        // Setting the same value again raises no event, so the count ends at 3: German, English
        // and this switch.
        texts.ShowTranslationCodes = true;
        texts.ShowTranslationCodes = true;
        Assert.Equal(("Ship", 3), (texts.Translate("Ship", 1), changes));
    }

    [Fact]
    public void The_game_starts_in_English_without_the_file_of_its_language()
    {
        using var content = new ContentFolder(Config("TextTableLoader"), ("text/en.csv", "key,text\nShip,A ship"));
        Preferences.Set(LocalizationUtils.LanguageSetting, "de");
        using var texts = new KestraLocalization();
        var start = texts.Initialize();
        while (!start.IsCompleted) content.Game.Run(0.1f);
        // The refused choice comes first in the tuple, so the second value also shows that it left
        // English selected.
        Assert.Equal((false, "en"), (texts.SetSelectedLocale("de"), texts.SelectedLocale));
        Assert.Equal("A ship", texts.Translate("Ship"));
    }

    /// <summary>A text that a language lacks is harmless; one with other arguments would fail in the middle of the game.</summary>
    [Fact]
    public void Translations_take_the_arguments_of_their_English_texts()
    {
        using var game = Headless.Start(ContentFolder.Real);
        var files = LocalizationConfig.LoadConfigDefinition().GetFiles().ToList();
        files.ForEach(static file => file.Load());
        var english = files.Single(static file => file.Locale == "en");
        Assert.Empty(from file in files
                     from key in file.GetKeys()
                     where english.ContainsKey(key) && Arguments(file.GetValue(key)) != Arguments(english.GetValue(key))
                     select $"{file.Locale}: {key}");

        // Reduces a text to its sorted argument digits, without formats and repetitions: "{0}
        // {0:plural:train|trains}" gives "0", and "{1} of {0}" gives "01". Translations may
        // therefore reorder or repeat arguments.
        static string Arguments(string text) => string.Concat(text.Split('{').Skip(1).Select(static rest => rest[0]).Distinct().Order());
    }

    /// <summary>A comma outside quotation marks ends the cell, so the rest of the text would be lost.</summary>
    [Fact]
    public void No_text_is_cut_at_a_comma()
    {
        Assert.Empty(from file in Directory.GetFiles(Path.Combine(ContentFolder.Real, "text"), "*.csv")
                     let lines = File.ReadAllLines(file)
                     from line in lines
                     where Cells(line) > Cells(lines[0])
                     select line);

        // Quoted parts are removed before counting: Ship,"a, b" has two cells, but Ship,a, b has
        // three, more than a header of key and text.
        static int Cells(string line) => Regex.Replace(line, "\"[^\"]*\"", "").Split(',').Length;
    }

    /// <summary>
    /// The paths have no extension, since the loader decides it: "text/en" is read as en.csv by one
    /// and as en.txt by another.
    /// </summary>
    internal static (string, string) Config(string loader) => ("settings/Configs/Localization.xml", $"""
        <LocalizationConfigDefinition defaultDictionaryFileType="Corvane.Common.Localization.{loader}">
          <languageFilePaths locale="en" relativePath="text/en" />
          <languageFilePaths locale="de" relativePath="text/de" />
        </LocalizationConfigDefinition>
        """);
}
