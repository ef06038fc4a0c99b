namespace Hollowmere.Minigames.TrainRepair;

/// <summary>The list of faults, with what the player is to do next.</summary>
public sealed class IssuesHolderBehaviour : Behaviour
{
    [Wire] Text _subTitleText = null!, _issueCounterText = null!, _resolvedIssuesCounter = null!;
    [Wire] RepairProgressBar _issuesProgressBar = null!;
    [Wire] ButtonBehaviour _inspectButton = null!, _goButton = null!;
    [Wire] MotionGraph _graphController = null!;
    [Wire] CanvasGroup _next = null!, _faults = null!;
    [Wire] CrossFader _nextBefore = null!;

    int _cameAt;

    /// <summary>Whether the player could already see the list before this frame. Only then are changes shown with a fade.</summary>
    bool IsSeen => ScreenPartFader.IsShown(Object) && _cameAt != Clock.Frame;

    public void Init(Action inspect, Action go)
    {
        _inspectButton.Init(inspect);
        _goButton.Init(go);
    }

    public void ConfirmIntroInspect() => Show("repair.bar.inspect", _inspectButton);
    public void IntroInspectStarted() => Show("repair.bar.find", _issueCounterText);
    public void ConfirmMoveToNextProcess() => Show("repair.bar.service", _goButton);
    public void Leave() => ScreenPartFader.Show(Object, false);

    public void RefreshProgress(IReadOnlyList<LocomotiveIssue> issues)
    {
        _issuesProgressBar.Refresh(issues, IsSeen);
        _issueCounterText.Value = $"{issues.Count(static issue => issue.Inspected)}/{issues.Count}";
        _resolvedIssuesCounter.Value = $"{issues.Count(static issue => issue.Resolved)}/{issues.Count}";
    }

    void Show(string instruction, Component beside)
    {
        bool comes = !ScreenPartFader.IsShown(Object), hasLooked = beside != _inspectButton;
        ScreenPartFader.Show(Object, true);
        if (comes) _cameAt = Clock.Frame;
        else _nextBefore.Replace(_next);
        _faults.SetActive(hasLooked);
        _resolvedIssuesCounter.SetActive(beside == _goButton);
        // Beside the faults, the text has too little room for a single line.
        (_subTitleText.Value, _subTitleText.Wrap) = (instruction.Translate(), hasLooked);
        foreach (var one in new Component[] { _inspectButton, _issueCounterText, _goButton }) one.SetActive(one == beside);
        _graphController.Send(comes ? "OnIssueBarIN" : "OnProgressBarIN");
    }
}

/// <summary>Shows the faults side by side, with a tile for each.</summary>
public sealed class RepairProgressBar : Behaviour
{
    [Wire] List<ProgressBarTile> _tiles = [];

    /// <param name="isSeen">Whether the player sees the list, so that changes fade.</param>
    public void Refresh(IReadOnlyList<LocomotiveIssue> issues, bool isSeen)
    {
        Log.Debug($"Issues assigned: {issues.Count}x", nameof(RepairProgressBar));
        if (_tiles.Count == 0) Log.Error("No tile instances found.", nameof(RepairProgressBar));
        else if (_tiles.Count < issues.Count) Log.Warning("Not enough tile instances.", nameof(RepairProgressBar));
        foreach (var (tile, issue) in _tiles.Zip(issues)) tile.UpdateIssue(issue, isSeen);
    }
}

/// <summary>One fault of the list: unknown, in hand, waiting or mended.</summary>
public sealed class ProgressBarTile : Behaviour
{
    [Wire] Text _text = null!;
    [Wire] SceneObject _unknownStateHolder = null!, _inspectedStateHolder = null!, _resolvedStateHolder = null!, _icon = null!;
    [Wire] MotionGraph _graphController = null!;
    [Wire] CanvasGroup _face = null!;
    [Wire] CrossFader _before = null!;

    LocomotiveIssue.IssueState _lastIssueState;

    public void UpdateIssue(LocomotiveIssue issue, bool isSeen)
    {
        if (issue.State == _lastIssueState) return;
        if (isSeen) _before.Take(_face);
        _lastIssueState = issue.State;
        _text.Value = issue.Inspected ? issue.ActionText.Translate() : "";
        (_icon.Active, _unknownStateHolder.Active) = (issue.Inspected, !issue.Inspected);
        _inspectedStateHolder.Active = issue.State == LocomotiveIssue.IssueState.Inspected;
        _resolvedStateHolder.Active = issue.State == LocomotiveIssue.IssueState.Resolved;
        if (ActiveAndEnabled) _graphController.Send("OnProgressTileIN");
    }
}
