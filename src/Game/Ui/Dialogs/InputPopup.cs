namespace Hollowmere.Ui;

/// <summary>The texts are already translated. ReturnValue is only called if the player confirms the text.</summary>
[PopupData(PopupIds.Input)]
public sealed record InputParameters(string HeaderText, Action<string> ReturnValue, string CurrentValue = "", string PlaceholderText = "");

/// <summary>Asks for one line of text.</summary>
public sealed class InputPopup : MerrowPopup<InputParameters>
{
    [Wire] Text _headerText = null!, _placeholderText = null!;
    [Wire] TextField _inputField = null!;
    [Wire] ButtonBehaviour _confirmButton = null!;

    protected override void Init()
    {
        (_headerText.Value, _placeholderText.Value) = (Parameters.HeaderText, Parameters.PlaceholderText);
        _inputField.Value = Parameters.CurrentValue;
        _inputField.Submitted.Clear();
        _inputField.Submitted.Add(_ => Confirm());
        _inputField.Activate();
        _confirmButton.Init(Confirm);
    }

    void Confirm()
    {
        Parameters.ReturnValue(_inputField.Value);
        CloseSelf();
    }
}
