using System.Text;

namespace Engine;

/// <summary>
/// A text that is being edited. The caret and the selection move by grapheme clusters, which a reader sees as single letters.
/// </summary>
sealed class TextEdit
{
    public string Text { get; private set; } = "";
    public int Caret { get; private set; }

    /// <summary>The other end of the selection; the same as the caret if nothing is selected.</summary>
    public int Anchor { get; private set; }

    public bool HasSelection => Caret != Anchor;
    public string Selected => Text[Math.Min(Caret, Anchor)..Math.Max(Caret, Anchor)];

    public void Set(string text)
    {
        Text = text;
        Caret = Anchor = Math.Min(Caret, text.Length);
    }

    public void MoveTo(int at, bool select)
    {
        Caret = Math.Clamp(at, 0, Text.Length);
        if (!select) Anchor = Caret;
    }

    public void SelectAll() => (Anchor, Caret) = (0, Text.Length);

    /// <summary>
    /// Moves the caret by a letter or a word, to the left (-1) or to the right (1). If there is a selection that is not to be extended, a
    /// step by a letter only puts the caret at that end of it.
    /// </summary>
    public void Move(int way, bool word, bool select)
    {
        if (HasSelection && !select && !word) MoveTo(way < 0 ? Math.Min(Caret, Anchor) : Math.Max(Caret, Anchor), false);
        else MoveTo(Beside(way, word), select);
    }

    public void Delete(int way, bool word)
    {
        if (!HasSelection) Anchor = Beside(way, word);
        Insert("");
    }

    /// <summary>Replaces the selection, or inserts at the caret if nothing is selected.</summary>
    public void Insert(string text)
    {
        int start = Math.Min(Caret, Anchor);
        Text = Text.Remove(start, Math.Abs(Caret - Anchor)).Insert(start, text);
        Caret = Anchor = start + text.Length;
    }

    public void SelectWord(int at)
    {
        MoveTo(at, false);
        while (Anchor > 0 && char.IsLetterOrDigit(Text[Anchor - 1])) Anchor--;
        while (Caret < Text.Length && char.IsLetterOrDigit(Text[Caret])) Caret++;
    }

    int Beside(int way, bool word)
    {
        int at = Step(Caret, way);
        while (word && at > 0 && at < Text.Length && !(char.IsWhiteSpace(Text[at - 1]) && !char.IsWhiteSpace(Text[at]))) at = Step(at, way);
        return at;
    }

    int Step(int at, int way)
    {
        if (way > 0) return at >= Text.Length ? at : at + StringInfo.GetNextTextElementLength(Text, at);
        int before = 0;
        for (int next = 0; next < at; next += StringInfo.GetNextTextElementLength(Text, next)) before = next;
        return before;
    }

    /// <summary>
    /// Returns as much of the text's beginning as fits into a number of UTF-16 code units without cutting a letter in two.
    /// </summary>
    public static string Cut(string text, int most)
    {
        if (text.Length <= most) return text;
        int end = 0;
        for (int next = 0; next <= most; next += StringInfo.GetNextTextElementLength(text, next)) end = next;
        return text[..end];
    }

    /// <summary>
    /// Cleans text from the keyboard or the clipboard: removes control characters, and replaces line breaks by spaces
    /// unless the field has several lines.
    /// </summary>
    public static string Clean(string text, bool lines)
    {
        var kept = new StringBuilder(text.Length);
        foreach (char c in text.Replace("\r\n", "\n").Replace('\r', '\n'))
        {
            if (c == '\n') kept.Append(lines ? '\n' : ' ');
            else if (!char.IsControl(c)) kept.Append(c);
        }
        return kept.ToString();
    }
}
