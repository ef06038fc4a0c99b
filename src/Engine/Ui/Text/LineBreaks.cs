namespace Engine;

/// <summary>Where a line may end.</summary>
static class LineBreaks
{
    const string NotFirst = "、。，．・：；？！ー」』）】〉》’”ぁぃぅぇぉっゃゅょァィゥェォッャュョ…%",
        NotLast = "「『（【〈《‘“";

    /// <summary>Whether the line may end between two characters that follow each other.</summary>
    public static bool Allowed(char before, char after)
    {
        if (before is '\u00A0' or '\u202F' || after is '\u00A0' or '\u202F') return false;
        if (before is ' ' or '\t' or '\u200B') return after is not ' ';
        if (before is '-' or '\u2013' && char.IsLetter(after)) return true;
        if (!IsIdeograph(before) && !IsIdeograph(after)) return false;
        return after != ' ' && !NotFirst.Contains(after) && !NotLast.Contains(before);
    }

    /// <summary>Chinese and Japanese may break anywhere; Korean has blanks between its words.</summary>
    static bool IsIdeograph(char c) => c is >= '\u2E80' and <= '\u9FFF' or >= '\uF900' and <= '\uFAFF' or >= '\uFF00' and <= '\uFFEF';
}
