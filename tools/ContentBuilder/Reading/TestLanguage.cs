using System.Text;

namespace ContentBuilder.Reading;

/// <summary>A made-up language, four tenths longer than English. It shows which texts do not fit, and which cannot be translated.</summary>
static class TestLanguage
{
    public const string Code = "qps-ploc";

    public static string File(Texts texts)
    {
        var file = new StringBuilder("key,text\n");
        foreach (var (key, row) in texts.English.OrderBy(text => text.Key, StringComparer.Ordinal))
            file.Append($"{key},{Quoted(Stretch(row["text"]))}\n");
        return file.ToString();
    }

    /// <summary>Doubles letters here and there; arguments in braces and tags stay as they are.</summary>
    public static string Stretch(string text)
    {
        var longer = new StringBuilder();
        int depth = 0, owed = 0;
        foreach (char letter in text)
        {
            longer.Append(letter);
            if (letter is '{' or '<') depth++;
            if (letter is '}' or '>') depth--;
            else if (depth == 0) owed += 4;
            if (depth > 0 || owed < 10 || !char.IsLetter(letter)) continue;
            longer.Append(char.ToLowerInvariant(letter));
            owed -= 10;
        }
        return longer.ToString();
    }

    static string Quoted(string text) => text.AsSpan().ContainsAny(',', '"') ? $"\"{text.Replace("\"", "\"\"")}\"" : text;
}
