namespace Hollowmere.Ui;

/// <summary>Displays one aspect of a conversation: the text, the speakers, a picture, or where all of them are.</summary>
public abstract class DialogueModule : OrvelKestraBehavior<PresentationContext>
{
    Action _onPreviousClicked = static () => { }, _onNextClicked = static () => { };

    protected DialogueStep Step { get; private set; } = null!;
    protected StepInfo Info { get; private set; }

    public void Init(Action onPreviousClicked, Action onNextClicked)
    {
        (_onPreviousClicked, _onNextClicked) = (onPreviousClicked, onNextClicked);
        OnInit();
    }

    public void SetStep(DialogueStep step, StepInfo info)
    {
        (Step, Info) = (step, info);
        OnStepChanged();
    }

    public void Close() => OnClose();

    protected void RaisePrevious() => _onPreviousClicked();
    protected void RaiseNext() => _onNextClicked();

    protected virtual void OnInit() { }
    protected virtual void OnStepChanged() { }
    protected virtual void OnClose() { }
}
