namespace Hollowmere.Ui;

/// <summary>One thing that a step does. It lives, with its frames and routines, while its step is the current one.</summary>
public abstract class TutorialActionBehaviourBase : OrvelKestraBehavior<PresentationContext>
{
    protected TutorialSequenceBehaviour Sequence => field ??= GetInParents<TutorialSequenceBehaviour>()!;
    protected TutorialManagerBehavior Overlay => Context.Tutorial.ActiveBehaviour!;

    /// <summary>What the step is about; none while the player cannot get at it.</summary>
    protected SceneObject? Target => Get<ReferencableTutorialObject>()?.GetReferencedObject();

    /// <summary>What of it answers: a marker also holds the tip that points to its place.</summary>
    internal static UiRect? FaceOf(SceneObject? target) => target?.GetInChildren<Button>()?.Object.Rect ?? target?.Rect;

    public virtual void Activate() { }

    public virtual void Deactivate() { }

    /// <summary>However many ask for it, the sequence goes one step on, in a later frame and not during a tour of the camera.</summary>
    protected void ProceedToNextStep()
    {
        if (ActiveAndEnabled) Run(Proceed());
    }

    IEnumerator<Wait> Proceed()
    {
        yield return Wait.Frame;
        yield return Wait.Until(static () => !CinematicCamera.IsPlaying);
        Sequence.ActivateNextStep();
    }
}
