namespace Hollowmere.Ui;

/// <summary>
/// The id of a popup in a content file. It is checked when the file is read; otherwise a misspelt id would only show as a button that does
/// nothing.
/// </summary>
public readonly record struct ReferencablePopup(string Id)
{
    public static ReferencablePopup Parse(string id)
    {
        var known = PopupManager.Instance.Context;
        known.LoadTypeMappings([typeof(ReferencablePopup).Assembly]);
        return known.PopupIdToData.ContainsKey(id) ? new(id)
            : throw new FormatException($"no popup has the id '{id}'.{Suggestion.For(id, known.PopupIdToData.Keys)}");
    }
}
