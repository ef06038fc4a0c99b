/*
 * Connects the game's events to what the player sees during a repair. A step that starts raises
 * its own event, and ShowControls swaps the previous panel for the one that belongs to that step.
 * When the faults are found or a job is completed, CallMechanic hides the list of faults and lets
 * the mechanic speak. The player's answer brings the list back with its go button, and that button
 * asks the GameManager for the next process.
 */
namespace Hollowmere.Minigames.TrainRepair;

/// <summary>Shows the controls of the running step, and brings in the mechanic between the steps.</summary>
public sealed class UIController : RepairBehaviour
{
    [Wire] IssuesHolderBehaviour _issuesHolder = null!;
    [Wire] MechanicView _mechanic = null!;
    [Wire] SceneObject _brokenPartMovementControlsHolder = null!, _craneControlsHolder = null!;
    [Wire] SceneObject _weldControlsHolder = null!, _cleanControlsHolder = null!;

    /// <summary>The keys of what the mechanic says, and of the player's answers, when all faults are found and after each job.</summary>
    [Wire, LocaKey] string _confirmText = "", _confirmAnswer = "", _nextJobAnswer = "";
    [Wire, LocaKey] List<string> _nextJobTexts = [];
    [Wire] float _mechanicConfirmDelay = 1.66f, _mechanicNextJobDelay;

    /// <summary>
    /// The panel that was shown last, or null if there is none; ShowControls needs it to know what
    /// to fade out.
    /// </summary>
    SceneObject? _controls;
    int _jobsDone;

    GameManager Game => GetInParents<GameManager>()!;

    protected override void WhenCreated()
    {
        _issuesHolder.Init(OnInspectButtonClicked, OnGoButtonClicked);
        GameEvents.OnShowIntro.Add(OnShowIntro);
        GameEvents.OnShowOutro.Add(OnShowOutro);
        GameEvents.OnShowLocoInspect.Add(OnShowLocoInspect);
        GameEvents.OnEndLocoIntro.Add(OnEndLocoIntro);
        // These three events share a handler that ignores which fault changed and reads the whole
        // list again.
        GameEvents.OnLocoIssueInspected.Add(RefreshIssues);
        GameEvents.OnLocoIssueWaitingForResolution.Add(RefreshIssues);
        GameEvents.OnLocoIssueResolved.Add(RefreshIssues);
        GameEvents.OnBrokenPartMovementStarted.Add(StartBrokenPartMovement);
        GameEvents.OnCraneMovementStarted.Add(StartCraneMovement);
        GameEvents.OnWeldingStarted.Add(StartWelding);
        GameEvents.OnCleaningStarted.Add(StartCleaning);
        GameEvents.OnProcessCompleted.Add(OnProcessCompleted);
    }

    void OnShowIntro() => ShowControls(null);
    void OnShowOutro() => ShowControls(null);
    void OnShowLocoInspect(Transform locoTarget) => _issuesHolder.ConfirmIntroInspect();
    void OnEndLocoIntro() => Run(CallMechanic(_mechanicConfirmDelay, _confirmText, _confirmAnswer));
    void StartBrokenPartMovement() => ShowControls(_brokenPartMovementControlsHolder);
    void StartCraneMovement() => ShowControls(_craneControlsHolder);
    void StartWelding() => ShowControls(_weldControlsHolder);
    void StartCleaning() => ShowControls(_cleanControlsHolder);
    void OnGoButtonClicked() => Game.NextProcess();

    void OnInspectButtonClicked()
    {
        _issuesHolder.IntroInspectStarted();
        Game.ShowLocoIssues();
        RefreshIssues(null);
    }

    void OnProcessCompleted()
    {
        ShowControls(null);
        Context.Sounds.PlayAudioClip("task_done");
        // The texts are used in turn: with three of them, the completions take 0, 1, 2 and then 0
        // again. The list needs at least one entry, because a remainder by zero throws.
        Run(CallMechanic(_mechanicNextJobDelay, _nextJobTexts[_jobsDone++ % _nextJobTexts.Count], _nextJobAnswer));
    }

    IEnumerator<Wait> CallMechanic(float delay, string text, string answer)
    {
        yield return Wait.Seconds(delay);
        _issuesHolder.Leave();
        _mechanic.Say(text, answer, OnMechanicAnswered);
    }

    void OnMechanicAnswered()
    {
        _mechanic.Leave();
        // The list was hidden while the mechanic spoke, so it counts as having come in this frame,
        // and the refresh below changes its tiles without a fade.
        _issuesHolder.ConfirmMoveToNextProcess();
        Game.QueueNextIssueForResolution();
        Game.ClaimCompletedProcess();
        RefreshIssues(null);
    }

    void RefreshIssues(LocomotiveIssue? changed) => _issuesHolder.RefreshProgress(Game.Locomotive.Issues);

    /// <summary>
    /// Null only clears the screen: the list of faults and the last panel go, and nothing replaces
    /// them.
    /// </summary>
    void ShowControls(SceneObject? controls)
    {
        _issuesHolder.Leave();
        if (_controls != null) ScreenPartFader.Show(_controls, false);
        _controls = controls;
        if (_controls != null) ScreenPartFader.Show(_controls, true);
    }
}
