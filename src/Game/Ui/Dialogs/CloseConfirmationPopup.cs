namespace Hollowmere.Ui;

/// <summary>The texts are ready to be shown. Closing the question in another way is neither answer.</summary>
[PopupData(PopupIds.CloseConfirmation)]
public sealed record CloseConfirmationParameters(
    string InfoText, string ConfirmButtonText, string CancelButtonText, Action? ConfirmAction = null, Action? CancelAction = null);

/// <summary>Asks whether something unfinished is to be left.</summary>
public sealed class CloseConfirmationPopup : MerrowPopup<CloseConfirmationParameters>
{
    [Wire] Text _infoText = null!;
    [Wire] ButtonBehaviour _confirmButton = null!, _cancelButton = null!;

    protected override void Init()
    {
        _infoText.Value = Parameters.InfoText;
        _confirmButton.Init(() => Answer(Parameters.ConfirmAction)).SetContent(Parameters.ConfirmButtonText);
        _cancelButton.Init(() => Answer(Parameters.CancelAction)).SetContent(Parameters.CancelButtonText);
    }

    void Answer(Action? action)
    {
        CloseSelf();
        action?.Invoke();
    }
}
