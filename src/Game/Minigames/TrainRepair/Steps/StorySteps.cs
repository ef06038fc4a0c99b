namespace Hollowmere.Minigames.TrainRepair;

/// <summary>A step in which the mechanic talks. Each click shows the next line.</summary>
public abstract class PresentationProcessBehaviour : ProcessControllerBehaviour
{
    [Wire] MotionGraph _graphController = null!;
    [Wire] List<Line> _eventsList = [];

    [Wire]
    protected MechanicView Mechanic { get; private set; } = null!;
    protected int CurrentEventIndex { get; private set; }

    public override void RevertProcess() => CurrentEventIndex = 0;

    public override void CompleteProcess()
    {
        CurrentEventIndex = 0;
        Mechanic.Leave();
    }

    protected override void Begin() => Show(0);

    protected virtual void Show(int index)
    {
        var line = _eventsList[CurrentEventIndex = index];
        Mechanic.Say(line.Text, line.Answer, OnNextButtonClicked);
        if (line.Motion != "") _graphController.Send(line.Motion);
    }

    /// <summary>Called when the last line has been said.</summary>
    protected virtual void End() => CompleteProcess();

    void OnNextButtonClicked()
    {
        if (CurrentEventIndex + 1 < _eventsList.Count) Show(CurrentEventIndex + 1);
        else End();
    }

    [Wire]
    sealed class Line
    {
        public string Text { get; private set; } = "";
        public string Answer { get; private set; } = "";

        /// <summary>The animation that is played in the yard while the mechanic says this line.</summary>
        public string Motion { get; private set; } = "";
    }
}

/// <summary>Shows a film about what the engine was, and how it was found.</summary>
public sealed class IntroVideoControllerBehaviour : ProcessControllerBehaviour
{
    [Wire] VideoPlayerControllerBehaviour _videoPlayer = null!;

    public override bool AutoPlayNextProcess => true;
    protected override string? AnalyticsName => null;

    public override void RevertProcess() { }
    public override void CompleteProcess() => OnCompletedEvent!.Raise();

    protected override void Begin() => _videoPlayer.SetActive(true);

    protected override void EveryFrame()
    {
        if (!_videoPlayer.ActiveAndEnabled) CompleteProcess();
    }
}

public sealed class IntroControllerBehaviour : PresentationProcessBehaviour
{
    public override bool AutoPlayNextProcess => true;
    protected override string AnalyticsName => TrainRepairAnalyticsBehaviour.StepIntro;

    public override void CompleteProcess()
    {
        base.CompleteProcess();
        OnCompletedEvent!.Raise();
    }

    protected override void Begin()
    {
        GameEvents.OnShowIntro.Raise();
        base.Begin();
    }
}

/// <summary>The repaired engine whistles and drives off. A click ends this step early.</summary>
public sealed class OutroControllerBehaviour : PresentationProcessBehaviour
{
    /// <summary>The time until the engine is out of sight in seconds, and its acceleration in metres per second squared.</summary>
    const float DriveTime = 2.7f, Acceleration = 4.5f;

    [Wire] int _dispatchEndLocoOutroEventOnStepIndex = 1;
    [Wire] AIVehicleBehaviour _engine = null!;

    public override Signal? OnCompletedEvent => null;
    protected override string AnalyticsName => TrainRepairAnalyticsBehaviour.StepOutro;

    public override void CompleteProcess()
    {
        base.CompleteProcess();
        TriggerEvent(new TrainRepairEvents.OnTrainRepairFinished());
    }

    protected override void Begin()
    {
        GameEvents.OnShowOutro.Raise();
        base.Begin();
    }

    protected override void Show(int index)
    {
        base.Show(index);
        if (index == _dispatchEndLocoOutroEventOnStepIndex) GameEvents.OnEndLocoOutro.Raise();
    }

    protected override void End()
    {
        Mechanic.Leave();
        Context.Sounds.PlayAudioClip(GenericAudioClip.horn_steam);
        TriggerEvent(new TrainRepairEvents.OnEngineLeaves());
        Run(DriveOff());
    }

    /// <summary>
    /// Lets the engine drive off. It keeps moving after the step is complete, because the player sees it until the curtain has closed over
    /// the yard.
    /// </summary>
    IEnumerator<Wait> DriveOff()
    {
        bool isOver = false;
        for (float time = 0; ; time += Clock.Delta)
        {
            float way = Acceleration / 2 * time * time;
            Loco!.Transform.LocalPosition = Vector3.UnitZ * way;
            _engine.Roll(way);
            yield return Wait.Frame;
            bool isSkipped = Manager.InputManager.IsTouchJustBegan() && !Manager.InputManager.IsTouchOverUi();
            if (isOver || time < DriveTime && !isSkipped) continue;
            isOver = true;
            CompleteProcess();
        }
    }
}

/// <summary>The step in which the player finds the faults of the engine by clicking their markers.</summary>
public sealed class InspectControllerBehaviour : ProcessControllerBehaviour
{
    public override Signal? OnCompletedEvent => null;
    protected override string AnalyticsName => TrainRepairAnalyticsBehaviour.StepInspect;

    public override void RevertProcess() => GameEvents.OnShowLocoIssues.Raise();
    public override void CompleteProcess() { }

    protected override void Begin() => GameEvents.OnShowLocoInspect.Raise(Loco!.Transform);

    protected override void WhenCreated() => GameEvents.OnLocoIssueInspected.Add(OnLocoIssueClicked);

    /// <summary>
    /// Does nothing, where other steps are reset: a reset would show the markers of the faults before the player asks for them.
    /// </summary>
    protected override void WhenEnabled() { }

    void OnLocoIssueClicked(LocomotiveIssue issue)
    {
        if (Loco != null && Loco.InspectedIssuesCount >= Loco.IssuesCount) GameEvents.OnEndLocoIntro.Raise();
    }
}
