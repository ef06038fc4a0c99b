namespace Hollowmere.Ui;

public enum DropdownStyle { Compact, Extended }

/// <param name="Value">What the caller hears; it need not be the entry's place.</param>
public readonly record struct DropdownValue(string Title, string? Description, int Value);

/// <param name="Id">Keeps two lists apart that are open together.</param>
/// <param name="Header">Translated already, as the values are.</param>
[PopupData(PopupIds.DropDown)]
public sealed record DropdownParameters(
    string Id, string Header, IReadOnlyList<DropdownValue> Values, int DefaultSelection,
    Action<int>? OnConfirmed, DropdownStyle Style = DropdownStyle.Compact);

/// <summary>A short list of which the player chooses one entry. That closes it.</summary>
public sealed class DropdownPopup : MerrowPopup<DropdownParameters>
{
    [Wire] DropdownView _view = null!;

    protected override void Init() => _view.Init(Parameters with { OnConfirmed = OnConfirmed });

    /// <summary>Its entries stay to be seen while it goes, and no longer count.</summary>
    protected override void OnClose()
    {
        base.OnClose();
        _view.StopListening();
    }

    protected override void OnClosed() => _view.Clear();

    void OnConfirmed(int choice)
    {
        Parameters.OnConfirmed?.Invoke(choice);
        CloseSelf();
    }
}
