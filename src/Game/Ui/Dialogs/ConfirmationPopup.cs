using Corvane.Common.Utils;

namespace Hollowmere.Ui;

/// <param name="Strategy">Decides what the player is asked.</param>
/// <param name="ConfirmAction">When he agrees.</param>
/// <param name="CancelAction">When he closes the popup in any other way.</param>
[PopupData(PopupIds.Confirmation)]
public readonly record struct ConfirmationParameters(ConfirmationStrategy Strategy, Action? ConfirmAction = null, Action? CancelAction = null);

/// <summary>Asks the player before something happens.</summary>
public sealed class ConfirmationPopup : MerrowPopup<ConfirmationParameters>
{
    [Wire] ConfirmationReferences _references = new();

    bool _wasConfirmed;

    public override uint Priority => PopupPriority.Low;
    public override string FaderCategory => "black_65";

    protected override void Init()
    {
        _wasConfirmed = false;
        (_references.Confirm, _references.Close) = (OnConfirm, CloseSelf);
        _references.ConfirmationButton.SetOnClickListener(OnConfirm);
        Parameters.Strategy.Init(Context, _references);
    }

    protected override void OnUpdate()
    {
        Parameters.Strategy.Update();
        if (State == PopupState.Open && Keys.Released(Key.Return)) OnConfirm();
    }

    protected override void OnClose()
    {
        base.OnClose();
        if (!_wasConfirmed) Parameters.CancelAction?.Invoke();
        Parameters.Strategy.Dispose();
    }

    void OnConfirm()
    {
        _wasConfirmed = true;
        Parameters.ConfirmAction?.Invoke();
        CloseSelf();
    }
}
