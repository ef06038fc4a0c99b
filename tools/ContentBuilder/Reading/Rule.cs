using System.Text.RegularExpressions;

namespace ContentBuilder.Reading;

enum Format { Any, Int, Text, Colour, Bool, Date, Pairs, Json }

/// <summary>What a column may hold, read from the comment behind it in the schema: terms joined by " ; ".</summary>
sealed partial class Rule
{
    /// <summary>The table and the column whose rows the cell names; null when it names none.</summary>
    public (string Table, string Column)? Names { get; }

    public Format Format { get; }
    public bool IsList { get; }

    /// <summary>Whether 0 or nothing stands for no row.</summary>
    public bool MayBeNone { get; }

    /// <summary>The kind of a JSON cell: Reward, Article, [Article] and so on.</summary>
    public string Json { get; } = "";

    /// <summary>The only values that the cell may hold; empty when any will do.</summary>
    public string[] Choices { get; } = [];

    /// <summary>The list that this one must be as long as.</summary>
    public string? ParallelTo { get; }

    /// <summary>Whether the row's content_type tells which table the cell names.</summary>
    public bool NamesByContentType { get; }

    public Rule(string remark)
    {
        string[] terms = remark.Split(" ; ");
        string first = terms[0];
        if (Parallel().Match(remark) is { Success: true } parallel) ParallelTo = parallel.Groups[1].Value;
        if (!first.StartsWith("json") && Reference().Match(remark) is { Success: true } named)
            Names = (named.Groups[1].Value, named.Groups[2].Value);
        IsList = first.StartsWith("list ");
        MayBeNone = IsList || None().IsMatch(remark);
        NamesByContentType = remark.Contains("that content_type names");
        if (first.StartsWith("json ")) Json = first[5..].Split(' ')[0];
        if (first.StartsWith("enum ")) Choices = ReadChoices(first[5..]);
        Format = FormatOf(IsList ? first[5..] : first);
    }

    static Format FormatOf(string term) => term.Split(' ', ',')[0] switch
    {
        "int" => Format.Int,
        "colour" => Format.Colour,
        "bool" => Format.Bool,
        "date" => Format.Date,
        "pairs" => Format.Pairs,
        "json" => Format.Json,
        _ => Format.Any,
    };

    /// <summary>
    /// "1 turns, 2 time" are numbers with their meaning, "job, contract" are words; "others allowed" leaves the list open.
    /// </summary>
    static string[] ReadChoices(string choices) =>
        choices.Contains("others allowed") ? [] : [.. choices.Replace(" or empty", "").Split(", ").Select(choice => choice.Split(' ')[0])];

    [GeneratedRegex(@"-> (\w+)\.(\w+)")]
    private static partial Regex Reference();

    [GeneratedRegex(@"parallel to (\w+)")]
    private static partial Regex Parallel();

    [GeneratedRegex(@"\b0 (none|any|marks|never|ends|last|owned)\b|\bempty\b|whose own key")]
    private static partial Regex None();
}
