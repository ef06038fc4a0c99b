namespace Hollowmere.Ui;

/// <param name="Strategy">Decides what the player is asked.</param>
/// <param name="ConfirmAction">When he agrees.</param>
/// <param name="CancelAction">When he closes the popup in any other way.</param>
[PopupData(PopupIds.Confirmation)]
public readonly record struct ConfirmationParameters(
    ConfirmationStrategy Strategy, Action? ConfirmAction = null, Action? CancelAction = null);

/// <summary>Asks the player before something happens.</summary>
public sealed class ConfirmationPopup : MerrowPopup<ConfirmationParameters>
{
    [Wire] ConfirmationReferences _references = new();

    bool _wasConfirmed;

    /// <summary>The press that opened the popup must not answer it too.</summary>
    bool _isReturnHeld;

    protected override void Init()
    {
        _wasConfirmed = _isReturnHeld = false;
        (_references.Confirm, _references.Close) = (OnConfirm, CloseSelf);
        _references.ConfirmationButton.SetOnClickListener(OnConfirm);
        Parameters.Strategy.Init(Context, _references);
    }

    protected override void OnUpdate()
    {
        Parameters.Strategy.Update();
        if (State != PopupState.Open) return;
        _isReturnHeld |= Keys.Pressed(Key.Return);
        if (!_isReturnHeld || !Keys.Released(Key.Return)) return;
        _isReturnHeld = false;
        if (Context.Popups.Peek() == this) _references.ShownButton.Click();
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
        Context.Popups.CloseSpecific<ConfirmationPopup>(InstanceId);     // what the answer has opened stays
    }
}
