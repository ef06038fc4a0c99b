namespace Hollowmere.Minigames.TrainRepair;

/// <summary>Leads through the steps of a repair. Only the object of the current step is active.</summary>
public sealed class GameManager : RepairBehaviour
{
    [Wire] List<ProcessControllerBehaviour> _processes = [];
    [Wire] TrainRepairAnalyticsBehaviour _analytics = null!;

    [Wire]
    public LocomotiveForRepair Locomotive { get; private set; } = null!;

    public IReadOnlyList<ProcessControllerBehaviour> Processes => _processes;
    public int CurrentProcessIndex { get; private set; }

    ProcessControllerBehaviour Current => _processes[CurrentProcessIndex];

    /// <summary>Starts a step. Going back undoes the steps between, the latest first.</summary>
    public void StartProcess(int index)
    {
        index = Math.Clamp(index, 0, _processes.Count - 1);
        for (int i = CurrentProcessIndex; i > index; i--) _processes[i].RevertProcess();
        Current.OnCompletedEvent?.Remove(OnProcessCompleted);
        CurrentProcessIndex = index;
        foreach (var process in _processes) process.SetActive(process == Current);
        Current.OnCompletedEvent?.Add(OnProcessCompleted);
        Current.StartProcess(Locomotive, _analytics);
    }

    public void NextProcess() => StartProcess(CurrentProcessIndex + 1);
    public void PrevProcess() => StartProcess(CurrentProcessIndex - 1);
    public void CompleteProcess() => Current.CompleteProcess();
    public void RevertProcess() => Current.RevertProcess();
    public void ShowLocoIssues() => GameEvents.OnShowLocoIssues.Raise();
    public void ClaimCompletedProcess() => GameEvents.OnProcessClaimed.Raise();

    /// <summary>Makes the first open fault the current one, and lets all after it wait.</summary>
    public void QueueNextIssueForResolution()
    {
        bool found = false;
        foreach (var issue in Locomotive.Issues)
        {
            if (found) issue.QueueIssueForResolution();
            else if (issue.State == LocomotiveIssue.IssueState.WaitingForResolution) issue.DequeueIssueForResolution();
            found |= issue.State == LocomotiveIssue.IssueState.Inspected;
        }
    }

    protected override void WhenStarted() => StartProcess(0);

    void OnProcessCompleted()
    {
        Current.OnCompletedEvent?.Remove(OnProcessCompleted);
        Current.SetActive(false);
        if (Current.AutoPlayNextProcess) NextProcess();
        else GameEvents.OnProcessCompleted.Raise();
    }
}

/// <summary>Reports the steps of a repair as steps of a tutorial.</summary>
public sealed class TrainRepairAnalyticsBehaviour : OrvelKestraBehavior<PresentationContext>
{
    public const string StepIntro = "1_Intro", StepInspect = "2_Inspect", StepMovePart = "3_Move Part", StepCrane = "4_Crane";
    public const string StepWelding = "5_Welding", StepCleaning = "6_Cleaning", StepOutro = "7_Outro";

    [Wire] string _tutorialSequenceId = "", _tutorialSequenceVersion = "";
    [Wire] int _tutorialSequenceIndex, _tutorialStepIndex;

    public void SendEvent(string step) => Context.EventTracking.Send(new TutorialStepEvent
    {
        Type = _tutorialSequenceId,
        TypeIndex = _tutorialSequenceIndex,
        Action = step,
        Step = _tutorialStepIndex,
        TutorialVersion = _tutorialSequenceVersion,
    });
}
