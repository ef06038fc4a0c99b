namespace Hollowmere.Ui;

/// <param name="Strategy">Decides what the player is asked.</param>
/// <param name="ConfirmAction">Called when the player agrees.</param>
/// <param name="CancelAction">Called when the player closes the popup in any other way.</param>
[PopupData(PopupIds.Confirmation)]
public readonly record struct ConfirmationParameters(
    ConfirmationStrategy Strategy, Action? ConfirmAction = null, Action? CancelAction = null);

/// <summary>Asks the player before something happens.</summary>
public sealed class ConfirmationPopup : QuestionPopup<ConfirmationParameters>
{
    [Wire] ConfirmationReferences _references = new();

    /// <summary>
    /// How far the question is answered by the Enter key. The key press that opened the popup must not answer the question as well. A press
    /// while the popup is still opening counts as soon as the popup is open.
    /// </summary>
    enum Answer { KeyIsStale, Awaited, KeyIsHeld, Given }

    bool _wasConfirmed;
    Answer _answer;

    protected override bool IsStillValid => Parameters.Strategy.IsStillValid;

    protected override void Init()
    {
        (_wasConfirmed, _answer) = (false, Keys.Down(Key.Return) ? Answer.KeyIsStale : Answer.Awaited);
        _references.Confirm = OnConfirm;
        _references.ConfirmationButton.SetOnClickListener(OnConfirm);
        Parameters.Strategy.Init(Context, _references);
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        Parameters.Strategy.Update();
        _answer = _answer switch
        {
            Answer.KeyIsStale when !Keys.Down(Key.Return) => Answer.Awaited,
            Answer.Awaited when Keys.JustPressed(Key.Return) => Answer.KeyIsHeld,
            Answer.KeyIsHeld when Keys.Released(Key.Return) => Answer.Given,
            _ => _answer,
        };
        if (_answer != Answer.Given || State != PopupState.Open) return;
        _answer = Answer.Awaited;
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
        if (CloseIfOver()) return;
        _wasConfirmed = true;
        Context.Sounds.PlayAudioClip(GenericAudioClip.ok_clicked);
        Parameters.ConfirmAction?.Invoke();
        Context.Popups.CloseSpecific<ConfirmationPopup>(InstanceId);     // popups that the action has opened stay
    }
}
