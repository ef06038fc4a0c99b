using System.Text;

namespace Engine;

/// <summary>A text being written: caret and selection move by what a reader sees as one letter.</summary>
sealed class TextEdit
{
    public string Text { get; private set; } = "";
    public int Caret { get; private set; }

    /// <summary>The other end of the selection; without one the same as the caret.</summary>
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

    /// <summary>One letter or word to the left (-1) or right (1); without selecting, a selection first ends at that side.</summary>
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

    /// <summary>Replaces the selection.</summary>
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

    /// <summary>The most that fits into a number of code units without cutting a letter in two.</summary>
    public static string Cut(string text, int most)
    {
        if (text.Length <= most) return text;
        int end = 0;
        for (int next = 0; next <= most; next += StringInfo.GetNextTextElementLength(text, next)) end = next;
        return text[..end];
    }

    /// <summary>What may come from keyboard and clipboard: no control signs, and line breaks only where there are lines.</summary>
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
