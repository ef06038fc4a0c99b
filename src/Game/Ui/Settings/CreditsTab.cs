using System.Text.RegularExpressions;

namespace Hollowmere.Ui;

/// <summary>
/// Names the people whose work the game uses. They are read from the table of licences, so that the page always agrees with the table.
/// </summary>
public sealed class CreditsTab : PopupTab
{
    const string LicencesFile = "LICENCES.md";
    const int LicenceColumn = 3, HeadingRows = 2;

    [Wire] UiRect _linesParent = null!;
    [Wire] CreditLine _linePrefab = null!;

    protected override void OnShow()
    {
        Context.Pool.ReturnChildren(_linePrefab, _linesParent);
        var rows = File.ReadLines(Path.Combine(Host.Current.Content, LicencesFile))
            .Where(static line => line.StartsWith('|')).Skip(HeadingRows);
        foreach (string[] cells in rows.Select(static row => row.Trim('|').Split('|', StringSplitOptions.TrimEntries)))
            Context.Pool.Retrieve(_linePrefab, _linesParent)!.Init(cells[^1], cells[LicenceColumn]);
    }
}

public sealed partial class CreditLine : Behaviour
{
    [Wire] Text _creditText = null!, _licenceText = null!;

    public void Init(string credit, string licence) =>
        (_creditText.Value, _licenceText.Value) = (MarkdownLink().Replace(credit, "<link=$2><u>$1</u></link>"), licence);

    [GeneratedRegex(@"\[([^\]]+)\]\(([^)]+)\)")]
    private static partial Regex MarkdownLink();
}
