namespace Hollowmere.Ui;

/// <summary>One action of a step. Its frames and coroutines run only while the step is the current one.</summary>
public abstract class TutorialActionBehaviourBase : OrvelKestraBehavior<PresentationContext>
{
    protected TutorialSequenceBehaviour Sequence => field ??= GetInParents<TutorialSequenceBehaviour>()!;
    protected TutorialManagerBehavior Overlay => Context.Tutorial.ActiveBehaviour!;

    /// <summary>Whether the action waits for something that the player does in their own way.</summary>
    public virtual bool LeavesPlayerAlone => false;

    /// <summary>The step's object; null while the player can't reach it.</summary>
    protected SceneObject? Target => Get<ReferencableTutorialObject>()?.GetReferencedObject();

    /// <summary>
    /// Returns the part of an object that can be clicked: a marker, for example, also contains the tip that points to its place.
    /// </summary>
    internal static UiRect? FaceOf(SceneObject? target) => target?.GetInChildren<Button>()?.Object.Rect ?? target?.Rect;

    /// <summary>Clicks an object for the player. Returns false if it can't be clicked now.</summary>
    protected static bool TryClick(SceneObject? target)
    {
        if (target?.GetInChildren<Button>() is not { Answers: true } button) return false;
        button.Click();
        return true;
    }

    public virtual void Activate() { }

    public virtual void Deactivate() { }

    /// <summary>
    /// Goes to the next step, in a later frame and not during a camera tour. If several actions call it, the sequence still advances only
    /// once.
    /// </summary>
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
