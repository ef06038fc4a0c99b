namespace Hollowmere.Minigames.TrainRepair;

/// <summary>A swipe to the right carries the broken part from the engine to the scrap.</summary>
public sealed class BrokenPartMovementControllerBehaviour : DragProcessBehaviour
{
    [Wire] Transform _gameObjectToDrag = null!, _startHolder = null!, _destinationHolder = null!;

    /// <summary>A ghost of the part, which shows the way: it grows out of the one place and shrinks into the other.</summary>
    [Wire] Transform _tutorialHolder = null!;
    [Wire] float _destinationTolerance = 0.2f, _dragSpeed = 1, _tutorialStartDelay = 2, _tutorialSpeed = 3;
    [Wire] int _percentageOfScreenSizeUsedToMapGesture = 70;

    /// <summary>How high it is lifted halfway.</summary>
    [Wire] float _lift;

    float _share;
    Tween? _tutorial;

    public override bool AutoPlayNextProcess => true;
    protected override string AnalyticsName => TrainRepairAnalyticsBehaviour.StepMovePart;

    float Length => Vector3.Distance(_startHolder.Position, _destinationHolder.Position);

    public override void RevertProcess()
    {
        Place(_gameObjectToDrag, _share = 0);
        StopTutorial();
    }

    public override void CompleteProcess()
    {
        Place(_gameObjectToDrag, 1);
        StopTutorial();
        Context.Sounds.PlayAudioClip("container_drop");
        OnCompletedEvent!.Raise();
    }

    protected override void Begin()
    {
        GameEvents.OnBrokenPartMovementStarted.Raise();
        _tutorial = Tween.Value(0, 1, Length / _tutorialSpeed, ShowTutorial).Delay(_tutorialStartDelay).Repeat().On(this);
    }

    protected override void OnDrag()
    {
        float swipe = _percentageOfScreenSizeUsedToMapGesture / 100f * Device.Size.X;
        _share = Math.Clamp(_share + PanGesture.DragDelta.X / swipe * _dragSpeed, 0, 1);
        Place(_gameObjectToDrag, _share);
        StopTutorial();
        if ((1 - _share) * Length <= _destinationTolerance) CompleteProcess();
    }

    void ShowTutorial(float share)
    {
        _tutorialHolder.SetActive(share is > 0 and < 1);
        Place(_tutorialHolder, share);
        _tutorialHolder.LocalScale = Vector3.One * Math.Min(8 * Math.Min(share, 1 - share), 1);
    }

    void StopTutorial()
    {
        _tutorial?.Kill();
        _tutorialHolder.SetActive(false);
    }

    void Place(Transform part, float share)
    {
        var lift = Vector3.UnitY * _lift * MathF.Sin(share * MathF.PI);
        part.Position = Vector3.Lerp(_startHolder.Position, _destinationHolder.Position, share) + lift;
        part.Rotation = Quaternion.Slerp(_startHolder.Rotation, _destinationHolder.Rotation, share);
    }
}
