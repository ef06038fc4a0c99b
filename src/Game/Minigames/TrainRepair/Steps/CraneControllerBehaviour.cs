namespace Hollowmere.Minigames.TrainRepair;

/// <summary>Lets the player bring the new part over its place and lower it, by four buttons.</summary>
public sealed class CraneControllerBehaviour : ProcessControllerBehaviour
{
    [Wire] HoldButton _forwardButton = null!, _backwardButton = null!, _upButton = null!, _downButton = null!;
    [Wire] CraneAnimationControlBehaviour _horizontalAnimationControl = null!, _verticalAnimationControl = null!;
    [Wire] CraneAnimationControlBehaviour _tutorialHorizontalAnimationControl = null!, _tutorialVerticalAnimationControl = null!;
    [Wire] SceneObject _craneAttachedNewPartHolder = null!, _locoAttachedNewPartHolder = null!;
    [Wire] SceneObject _draggedBrokenPartHolder = null!, _tutorialHolder = null!, _motorSound = null!;
    [Wire] float _tutorialStartDelay, _tutorialSpeed = 0.5f;

    protected override string AnalyticsName => TrainRepairAnalyticsBehaviour.StepCrane;

    public override void RevertProcess()
    {
        _horizontalAnimationControl.JumpToStart();
        _verticalAnimationControl.JumpToStart();
        ShowParts(fitted: false);
    }

    public override void CompleteProcess()
    {
        Loco!.SetIssueResolved(LocomotiveIssue.IssueType.FixBrokenPart);
        _horizontalAnimationControl.PlayBackward();
        _verticalAnimationControl.PlayBackward();
        Context.Sounds.PlayAudioClip("coupling");
        OnCompletedEvent!.Raise();
        PutAway(_draggedBrokenPartHolder.Transform);
        ShowParts(fitted: true);
    }

    protected override void Begin()
    {
        GameEvents.OnCraneMovementStarted.Raise();
        Run(PlayTutorial());
    }

    protected override void WhenCreated()
    {
        _forwardButton.SetOnHoldListener(down => Drive(_horizontalAnimationControl, down ? 1 : 0));
        _backwardButton.SetOnHoldListener(down => Drive(_horizontalAnimationControl, down ? -1 : 0));
        _downButton.SetOnHoldListener(down => Drive(_verticalAnimationControl, down ? 1 : 0));
        _upButton.SetOnHoldListener(down => Drive(_verticalAnimationControl, down ? -1 : 0));
    }

    protected override void EveryFrame()
    {
        _motorSound.Active = _horizontalAnimationControl.IsMoving || _verticalAnimationControl.IsMoving;
        if (_horizontalAnimationControl.DestinationReached && _verticalAnimationControl.DestinationReached) CompleteProcess();
    }

    /// <summary>
    /// Moves the crane, as long as the step is active. A button that is released after the part has been fitted must
    /// not stop the crane on its way back.
    /// </summary>
    void Drive(CraneAnimationControlBehaviour motion, float speed)
    {
        if (ActiveAndEnabled) motion.Play(speed);
    }

    void ShowParts(bool fitted)
    {
        (_craneAttachedNewPartHolder.Active, _locoAttachedNewPartHolder.Active) = (!fitted, fitted);
        _draggedBrokenPartHolder.Active = !fitted;
        _tutorialHolder.Active = false;
    }

    /// <summary>Demonstrates the movements of the crane, there and back, with a second crane that then disappears.</summary>
    IEnumerator<Wait> PlayTutorial()
    {
        _tutorialHolder.Active = true;
        yield return Wait.Seconds(_tutorialStartDelay);
        CraneAnimationControlBehaviour[] motions = [_tutorialHorizontalAnimationControl, _tutorialVerticalAnimationControl];
        foreach (var motion in motions)
        {
            motion.PlayForward(_tutorialSpeed);
            yield return Wait.Until(() => motion.DestinationReached);
        }
        foreach (var motion in motions) motion.PlayBackward(_tutorialSpeed);
        yield return Wait.Until(() => Array.TrueForAll(motions, static motion => motion.StartReached));
        _tutorialHolder.Active = false;
    }
}

/// <summary>One motion of the crane, which can be run either way and stops by itself at its ends.</summary>
public sealed class CraneAnimationControlBehaviour : Behaviour
{
    [Wire] Vector3 _from, _to;
    [Wire] float _seconds = 1, _destinationReachedTolerance;

    /// <summary>The rope. Its model is one metre long, and is stretched from here up to the parent.</summary>
    [Wire] Transform? _rope;

    float _share, _speed;

    public bool StartReached => _share == 0;
    public bool DestinationReached => _share == 1;
    public bool IsMoving => _speed != 0;

    public void Play(float speed) => _speed = speed;
    public void PlayForward(float speed = 1) => Play(speed);
    public void PlayBackward(float speed = 1) => Play(-speed);

    public void JumpToStart()
    {
        _speed = 0;
        MoveTo(0);
    }

    protected override void WhenCreated() => MoveTo(0);

    protected override void EveryFrame()
    {
        if (!IsMoving) return;
        float share = _share + _speed * Clock.Delta / _seconds;
        MoveTo(_speed > 0 && share >= 1 - _destinationReachedTolerance ? 1 : Math.Max(share, 0));
        if (_speed > 0 ? DestinationReached : StartReached) _speed = 0;
    }

    void MoveTo(float share)
    {
        Transform.LocalPosition = Vector3.Lerp(_from, _to, _share = share);
        _rope?.LocalScale = new(1, -Transform.LocalPosition.Y, 1);
    }
}
