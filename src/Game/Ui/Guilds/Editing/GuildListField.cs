namespace Hollowmere.Ui;

/// <summary>Shows the chosen entry of a list, and opens the list.</summary>
public sealed class GuildListField : OrvelKestraBehavior<PresentationContext>
{
    [Wire] TextButtonComponent _button = null!;
    [Wire] string _listId = "";
    [Wire, LocaKey] string _headerLocaKey = "";
    [Wire] DropdownStyle _listStyle;

    public void Init(List<DropdownValue> values, int chosen, Action<int> onChosen) => _button.Initialize(
        _ => Context.Popups.Open(new DropdownParameters(_listId, _headerLocaKey.Translate(), values, chosen, value =>
        {
            Init(values, value, onChosen);
            onChosen(value);
        }, _listStyle)),
        values.Find(value => value.Value == chosen).Title ?? "");
}
