namespace Hollowmere.Ui;

/// <summary>The texts are already translated. If the player closes the question in another way, neither action is called.</summary>
[PopupData(PopupIds.CloseConfirmation)]
public sealed record CloseConfirmationParameters(
    string InfoText, string ConfirmButtonText, string CancelButtonText, Action? ConfirmAction = null, Action? CancelAction = null)
{
    /// <summary>A photograph of the place or screen that the player would leave.</summary>
    public string? Picture { get; init; }
}

/// <summary>Asks whether the player really wants to leave something unfinished.</summary>
public sealed class CloseConfirmationPopup : MerrowPopup<CloseConfirmationParameters>
{
    [Wire] Text _infoText = null!;
    [Wire] Image _scenery = null!;
    [Wire] ButtonBehaviour _confirmButton = null!, _cancelButton = null!;

    protected override void Init()
    {
        _infoText.Value = Parameters.InfoText;
        Context.Assets.LoadSprite(_scenery, Parameters.Picture);
        _confirmButton.Init(() => Answer(Parameters.ConfirmAction)).SetContent(Parameters.ConfirmButtonText);
        _cancelButton.Init(() => Answer(Parameters.CancelAction)).SetContent(Parameters.CancelButtonText);
    }

    void Answer(Action? action)
    {
        CloseSelf();
        action?.Invoke();
    }
}
