namespace Hollowmere.Ui;

/// <summary>All texts are shown as they are. Whoever closes the popup without an answer runs neither action.</summary>
[PopupData(PopupIds.CloseConfirmation)]
public sealed record CloseConfirmationParameters(
    string InfoText, string ConfirmButtonText, string CancelButtonText, Action? ConfirmAction = null, Action? CancelAction = null);

/// <summary>Asks whether to leave something unfinished.</summary>
public sealed class CloseConfirmationPopup : MerrowPopup<CloseConfirmationParameters>
{
    [Wire] Text _infoText = null!;
    [Wire] ButtonBehaviour _confirmButton = null!, _cancelButton = null!;

    public override uint Priority => PopupPriority.Low;
    public override string FaderCategory => "black_65";

    protected override void Init()
    {
        _infoText.Value = Parameters.InfoText;
        _confirmButton.Init(() => Answer(Parameters.ConfirmAction)).SetContent(Parameters.ConfirmButtonText);
        _cancelButton.Init(() => Answer(Parameters.CancelAction)).SetContent(Parameters.CancelButtonText);
    }

    void Answer(Action? action)
    {
        action?.Invoke();
        CloseSelf();
    }
}
