/*
 * Splits a tagged text into two lists of equal length, the characters and the index of each one's
 * style, with the styles themselves in a third. Read clears all of them and walks the text: TryTag
 * turns a tag into a change of _style, and whatever isn't a tag goes through Add. _open keeps the
 * style from before each open tag, so Close can restore what that tag changed even when tags
 * overlap.
 */
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>A text without its tags, and the style of each of its characters.</summary>
sealed class RichText
{
    /// <summary>Stands for a sprite between the letters.</summary>
    public const char SpriteSign = '\uFFFC';

    const int LongestTag = 300;
    const float SmallCapital = 0.8f;

    readonly List<char> _chars = [];
    readonly List<ushort> _styleOf = [];
    readonly List<TextStyle> _styles = [];
    readonly List<(string Tag, TextStyle Before)> _open = [];
    TextStyle _style;
    float _size;

    public ReadOnlySpan<char> Chars => CollectionsMarshal.AsSpan(_chars);
    public int StyleIndex(int at) => _styleOf[at];
    public TextStyle Style(int index) => _styles[index];

    /// <summary>Reads a text with its tags. The font size is needed for tags that give a size in canvas units.</summary>
    public void Read(string text, float size, bool tags)
    {
        _chars.Clear();
        _styleOf.Clear();
        _styles.Clear();
        _open.Clear();
        (_style, _size) = (new(), size);
        for (int at = 0; at < text.Length;)
        {
            // The search stops at the end of the text or after LongestTag characters, whichever
            // comes first; without a '>' by then, the '<' is a plain letter.
            int end = tags && text[at] == '<' ? text.IndexOf('>', at, Math.Min(text.Length - at, LongestTag)) : -1;
            // A refused tag adds only its '<', and reading goes on right behind it: in "<x<b>" the
            // "<x" becomes text and "<b>" still opens.
            if (end > 0 && TryTag(text.AsSpan(at + 1, end - at - 1))) at = end + 1;
            else Add(text[at++]);
        }
    }

    bool TryTag(ReadOnlySpan<char> inside)
    {
        if (inside.StartsWith("/")) return Close(inside[1..].ToString().ToLowerInvariant());
        int nameEnd = inside.IndexOfAny(' ', '=');
        string name = (nameEnd < 0 ? inside : inside[..nameEnd]).ToString().ToLowerInvariant();
        string value = nameEnd < 0 ? "" : Value(inside[nameEnd..]);
        if (name == "br") Add('\n');
        else if (name == "sprite") AddStyled(SpriteSign, _style with { Sprite = value });
        else if (!RichTextTags.All.TryGetValue(name, out var tag) || tag.Open(_style, value, _size) is not { } next) return false;
        else
        {
            _open.Add((name, _style));
            _style = next;
        }
        return true;
    }

    /// <summary>What follows the first equals sign, without quotation marks: of ="x" as of name="x".</summary>
    static string Value(ReadOnlySpan<char> rest)
    {
        int sign = rest.IndexOf('=');
        return sign < 0 ? "" : rest[(sign + 1)..].Trim().Trim("\"'").ToString();
    }

    bool Close(string name)
    {
        if (!RichTextTags.All.TryGetValue(name, out var tag)) return false;
        int last = _open.FindLastIndex(entry => entry.Tag == name);
        // A closing tag that has nothing to close is swallowed, not shown.
        if (last < 0) return true;
        // In "<b><i></b>" only Bold goes back; Italic stays on until its own tag closes.
        _style = tag.Close(_style, _open[last].Before);
        _open.RemoveAt(last);
        return true;
    }

    void Add(char c)
    {
        if (c == '\r') return;
        // Must be asked before the next line raises the letter, since afterwards it no longer
        // counts as lower case.
        bool smaller = _style.Case == LetterCase.SmallCapitals && char.IsLower(c);
        if (_style.Case is LetterCase.Upper or LetterCase.SmallCapitals) c = char.ToUpper(c);
        else if (_style.Case == LetterCase.Lower) c = char.ToLower(c);
        AddStyled(c, smaller ? _style with { Size = _style.Size * SmallCapital } : _style);
    }

    void AddStyled(char c, TextStyle style)
    {
        // Only the latest style is compared, so a style that returns after another gets a new
        // entry.
        if (_styles.Count == 0 || _styles[^1] != style) _styles.Add(style);
        _chars.Add(c);
        _styleOf.Add((ushort)(_styles.Count - 1));
    }
}
