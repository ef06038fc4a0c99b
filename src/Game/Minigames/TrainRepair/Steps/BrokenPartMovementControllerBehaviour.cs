namespace Hollowmere.Minigames.TrainRepair;

/// <summary>A swipe to the right carries the broken part from the engine to the scrap.</summary>
public sealed class BrokenPartMovementControllerBehaviour : ProcessControllerBehaviour
{
    [Wire] DragObjectToDestination _brokenPart = null!;

    /// <summary>
    /// A copy of the part that shows the player the way. It grows at the start of the way, moves along it, and shrinks at the end.
    /// </summary>
    [Wire] Transform _tutorialHolder = null!;

    /// <summary>The time before the copy moves in seconds, and its speed in metres per second.</summary>
    [Wire] float _tutorialStartDelay = 2, _tutorialSpeed = 3;

    Tween? _tutorial;

    public override bool AutoPlayNextProcess => true;
    protected override string AnalyticsName => TrainRepairAnalyticsBehaviour.StepMovePart;

    public override void RevertProcess()
    {
        _brokenPart.MoveTo(0);
        StopTutorial();
    }

    public override void CompleteProcess() => _brokenPart.ForceComplete();

    protected override void WhenCreated() => _brokenPart.OnCompletedEvent.Add(() =>
    {
        StopTutorial();
        Context.Sounds.PlayAudioClip("container_drop");
        OnCompletedEvent!.Raise();
    });

    protected override void Begin()
    {
        GameEvents.OnBrokenPartMovementStarted.Raise();
        _tutorial = Tween.Value(0, 1, _brokenPart.Length / _tutorialSpeed, ShowTutorial).Delay(_tutorialStartDelay).Repeat().On(this);
    }

    void ShowTutorial(float share)
    {
        if (_brokenPart.CurrentPosition > 0)
        {
            StopTutorial();
            return;
        }
        _tutorialHolder.SetActive(share is > 0 and < 1);
        _brokenPart.Place(_tutorialHolder, share);
        _tutorialHolder.LocalScale = Vector3.One * Math.Min(8 * Math.Min(share, 1 - share), 1);
    }

    void StopTutorial()
    {
        _tutorial?.Kill();
        _tutorialHolder.SetActive(false);
    }
}
