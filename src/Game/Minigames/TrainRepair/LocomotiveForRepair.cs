using Manager;

namespace Hollowmere.Minigames.TrainRepair;

public sealed class LocomotiveForRepair : Behaviour
{
    /// <summary>The faults, in the order in which they are repaired.</summary>
    [Wire] List<LocomotiveIssue> _issues = [];

    public IReadOnlyList<LocomotiveIssue> Issues => _issues;
    public int IssuesCount => _issues.Count;
    public int InspectedIssuesCount => _issues.Count(static issue => issue.Inspected);

    public void SetIssueResolved(LocomotiveIssue.IssueType type) => _issues.Find(issue => issue.Type == type)?.ResolveIssue();
}

/// <summary>A fault of the engine, and the marker by which the player finds it.</summary>
public sealed class LocomotiveIssue : RepairBehaviour
{
    public enum IssueType { None, FixBrokenPart, Weld, Clean }

    public enum IssueState { None, WaitingForInspection, Inspected, WaitingForResolution, Resolved }

    /// <summary>The place of the fault on the engine.</summary>
    [Wire] Transform? _place;
    [Wire] Button _button = null!;

    SceneObject? _said;

    [Wire] public IssueType Type { get; private set; }
    [Wire] public string ActionText { get; private set; } = "";
    [Wire] public string ProblemText { get; private set; } = "";

    public IssueState State { get; private set; }
    public bool Inspected { get; private set; }
    public bool Resolved { get; private set; }

    public void ShowMe()
    {
        (State, Inspected, Resolved) = (IssueState.WaitingForInspection, false, false);
        ScreenPartFader.Show(_button.Object, true);
    }

    public void InspectIssue()
    {
        (State, Inspected) = (IssueState.Inspected, true);
        GameEvents.OnLocoIssueInspected.Raise(this);
    }

    public void QueueIssueForResolution() => Line(IssueState.WaitingForResolution);
    public void DequeueIssueForResolution() => Line(IssueState.Inspected);

    public void ResolveIssue()
    {
        (State, Inspected, Resolved) = (IssueState.Resolved, true, true);
        GameEvents.OnLocoIssueResolved.Raise(this);
    }

    protected override void WhenCreated()
    {
        _button.SetActive(false);
        _button.SetOnClickListener(OnClicked);
        GameEvents.OnShowLocoIssues.Add(ShowMe);
        GameEvents.OnLocoIssueInspected.Add(_ =>
        {
            if (_said != null) ScreenPartFader.Show(_said, false);
        });
    }

    protected override void EveryFrameLate()
    {
        if (_place != null) Transform.Position = CameraManager.WorldToScreenPosition(Camera.Main, _place.Position, Transform.Position);
    }

    void Line(IssueState state)
    {
        State = state;
        GameEvents.OnLocoIssueWaitingForResolution.Raise(this);
    }

    void OnClicked()
    {
        ScreenPartFader.Show(_button.Object, false);
        InspectIssue();
        _said = FadingText.Factory(ProblemText.Translate(), Transform).Object;
    }
}
