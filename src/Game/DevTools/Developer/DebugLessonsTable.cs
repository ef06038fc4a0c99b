/*
 * Builds one row for each tutorial trigger in the scenes and builds them all anew whenever a step
 * changes. A row reads its lesson's state once, in Init, and doesn't follow it afterwards, so it
 * is as fresh as the last Fill.
 */
namespace Hollowmere.DevTools;

/// <summary>
/// Shows how far every lesson of the tutorial is, with buttons that start the lesson, begin its current step again, or begin the next one.
/// </summary>
public sealed class DebugLessonsTable : OrvelKestraBehavior<PresentationContext>
{
    [Wire] DebugLessonRow _rowPrefab = null!;

    protected override void WhenEnabled()
    {
        Fill();
        RegisterEvent<TutorialSequenceBehaviour.OnStepChanged>(_ => Fill());
    }

    void Fill()
    {
        // Without this, each step change would add a second set of rows below the old ones.
        Context.Pool.ReturnChildren(_rowPrefab, Transform);
        foreach (var lesson in Scenes.FindAll<TutorialTriggerBehaviour>()) Context.Pool.Retrieve(_rowPrefab, Transform)!.Init(lesson);
    }
}

public sealed class DebugLessonRow : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Text _nameText = null!, _stateText = null!;
    [Wire] Button _startButton = null!, _againButton = null!, _nextButton = null!;

    public void Init(TutorialTriggerBehaviour lesson)
    {
        var sequence = lesson.Get<TutorialSequenceBehaviour>()!;
        // Being active is tested before being completed, so a finished lesson that is played again
        // shows its step and not "completed".
        bool isActive = Context.Tutorial.ActiveInstance == sequence;
        (_nameText.Value, _stateText.Value) = (sequence.SequenceId, isActive ? $"{sequence.StepIndex}: {sequence.CurrentStep?.Name}"
            : sequence.IsCompleted() ? "completed" : lesson.TestConditions());
        _startButton.SetOnClickListener(() => Start(1));
        _againButton.SetActive(isActive);
        // The step is read at the click, not when the row is filled.
        _againButton.SetOnClickListener(() => Start(sequence.StepIndex));
        _nextButton.SetActive(isActive);
        _nextButton.SetOnClickListener(sequence.ActivateNextStep);

        void Start(int step)
        {
            // Popups close before the step starts, so one that the step opens isn't closed with
            // them.
            Context.Popups.CloseAll(instant: true);
            sequence.SkipToStep(step);
        }
    }
}
