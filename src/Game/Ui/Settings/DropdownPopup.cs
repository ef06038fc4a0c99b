namespace Hollowmere.Ui;

public enum DropdownStyle { Compact, Extended }

/// <param name="Value">The value that is passed to the caller; it need not be the entry's index.</param>
public readonly record struct DropdownValue(string Title, string? Description, int Value);

/// <param name="Id">Distinguishes lists that are open at the same time.</param>
/// <param name="Header">The title. It is already translated, as are the values.</param>
[PopupData(PopupIds.DropDown)]
public sealed record DropdownParameters(
    string Id, string Header, IReadOnlyList<DropdownValue> Values, int DefaultSelection,
    Action<int>? OnConfirmed, DropdownStyle Style = DropdownStyle.Compact);

/// <summary>A short list from which the player chooses one entry. The choice closes the popup.</summary>
public sealed class DropdownPopup : MerrowPopup<DropdownParameters>
{
    [Wire] DropdownView _view = null!;

    protected override void Init() => _view.Init(Parameters with { OnConfirmed = OnConfirmed });

    /// <summary>Ignores clicks from now on: the entries remain visible while the popup closes.</summary>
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
