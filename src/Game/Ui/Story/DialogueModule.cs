namespace Hollowmere.Ui;

/// <summary>Displays one aspect of a conversation: the text, the speakers, a picture, or where all of them are.</summary>
public abstract class DialogueModule : OrvelKestraBehavior<PresentationContext>
{
    protected Action Previous { get; private set; } = static () => { };
    protected Action Next { get; private set; } = static () => { };
    protected DialogueStep Step { get; private set; } = null!;
    protected StepInfo Info { get; private set; }

    public void Init(Action onPrevious, Action onNext)
    {
        (Previous, Next) = (onPrevious, onNext);
        OnInit();
    }

    public void SetStep(DialogueStep step, StepInfo info)
    {
        (Step, Info) = (step, info);
        OnStepChanged();
    }

    public virtual void Close() { }

    protected virtual void OnInit() { }

    protected abstract void OnStepChanged();
}
