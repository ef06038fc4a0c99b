/*
 * Fills a module of the milestones tab from the season model's current phase and that phase's
 * successor. Show draws the current season, hands the successor to ShowNextPhase, and compares the
 * current phase with the one in storage to decide whether to open a popup. The preview of the next
 * phase is opened and closed by a button that works together with the motion graph: a click locks
 * the button, and the graph's report unlocks it.
 */
namespace Hollowmere.Ui;

/// <summary>
/// Shows, on the track of a phase, how far the season has come, when the next one begins and what that pays. Announces a phase that is new.
/// </summary>
public sealed class SeasonModuleBehaviour : MilestonesTabModuleBehaviour
{
    /// <summary>How many prizes there is room for in an announcement.</summary>
    const int AnnouncedPrizes = 5;

    [Wire] Text _phaseText = null!;
    [Wire] SeasonPanelBehaviour _currentSeasonPanel = null!;
    [Wire] Button _nextPhaseButton = null!;
    [Wire] CountdownBehaviour _nextPhaseCountdown = null!;
    [Wire] Text _nextPhaseText = null!;
    [Wire] SeasonPanelBehaviour _nextSeasonPanel = null!;
    [Wire] RewardView _nextPrizes = null!;
    [Wire, Plays("Reset Show Hide", Reports = "OnShown OnHidden")] MotionGraph _nextPhaseRivu = null!;

    /// <summary>
    /// Flips with the click, not when the motion ends, so it tells which way the preview is
    /// heading.
    /// </summary>
    bool _isNextPhaseOpened;

    ISeasonModel Seasons => Context.GetModel<ISeasonModel>();

    public override bool HasContent() => Seasons.CurrentPhase != null && Seasons.Current?.Activity.HasStarted(Context.ServerTime) == true;

    public override void Show()
    {
        if (Seasons is not { Current.Definition: var season, CurrentPhase: { } phase }) return;
        _phaseText.Value = Describe(season, phase);
        _currentSeasonPanel.Init(season, phase.Definition);
        ShowNextPhase(phase.Next, phase.Id.SeasonId);
        // Has to be read before the next line overwrites it with the current phase.
        var seen = Context.Storage.Load(StorageKeys.LastSeenSeasonMilestones, PhaseId.Empty);
        Context.Storage.Save(StorageKeys.LastSeenSeasonMilestones, phase.Id);
        // The first phase of a season doesn't count as a new one, nor does a phase outside its
        // playable time.
        bool hasBegun = phase.Id.Phase != season.Phases[0].Phase && phase.Activity.IsPlayable(Context.ServerTime);
        // Empty means that nothing was stored yet, so a first visit stays silent. With phase 1
        // stored and phase 2 current the popup opens; the next Show finds phase 2 stored and opens
        // none.
        if (hasBegun && seen != PhaseId.Empty && seen != phase.Id)
            Announce(season, phase.Definition);
    }

    /// <summary>Announces a phase, with the prizes of the tracks that are open to the player; containers and trains come first.</summary>
    void Announce(SeasonDefinition season, SeasonPhaseDefinition phase) =>
        Context.Popups.Open(new GenericInfoParameters("GLD182", "GLD239", "GUI645", ButtonAction: null, Translate: true)
        {
            Picture = season.Presentation.EventHubSpriteId,
            Prizes = new(PrizesOf(phase.MilestoneIds.Where(track => !Context.GetModel<IMilestoneModel>().IsLocked(track, out _)))
                .OrderBy(static item => item.Id == ItemCategory.Article).Take(AnnouncedPrizes)),
        });

    /// <summary>
    /// Joins the scaled rewards of several tracks into one. Announce passes just the unlocked
    /// tracks, ShowNextPhase all those of the coming phase.
    /// </summary>
    Reward PrizesOf(IEnumerable<int> tracks) => new Reward(tracks
        .SelectMany(track => Context.Definitions.Get<MilestoneDefinition>(track).Rewards)
        .SelectMany(row => row.ScaledReward(Context))).Normalize();

    /// <summary>
    /// Counts positions instead of printing the phase's own number: in a season with phases 3, 4
    /// and 5, phase 4 gives 2 and 3.
    /// </summary>
    static string Describe(SeasonDefinition season, PhaseData phase) =>
        "season.phase".Translate(season.Phases.Count(row => row.Phase <= phase.Id.Phase), season.Phases.Count);

    void ShowNextPhase(PhaseData? next, int seasonId)
    {
        _isNextPhaseOpened = false;
        _nextPhaseRivu.StopAndSendEvent("Reset");
        // Set before the return below, so that the button also disappears when no phase follows.
        _nextPhaseButton.SetActive(next != null);
        if (next is not { Definition: { Season: { } season } definition }) return;
        // The successor can belong to another season, and the label then speaks of a season
        // instead of a phase.
        string label = next.Id.SeasonId == seasonId ? "season.next_phase" : "season.next_season";
        _nextPhaseCountdown.Init(next.Activity.StartsAt, "", label.Translate());
        _nextPhaseText.Value = Describe(season, next);
        _nextSeasonPanel.Init(season, definition);
        _nextPrizes.Init(PrizesOf(definition.MilestoneIds));
        _nextPhaseRivu.Listen("OnShown", EnableButton);
        _nextPhaseRivu.Listen("OnHidden", EnableButton);
        _nextPhaseButton.SetOnClickListener(ToggleNextPhase);
        // The reset may have cut off a motion whose report would have unlocked the button.
        EnableButton();
    }

    void ToggleNextPhase()
    {
        _isNextPhaseOpened = !_isNextPhaseOpened;
        // Locked until the graph reports OnShown or OnHidden, so a second click can't interrupt
        // the motion.
        _nextPhaseButton.Interactable = false;
        _nextPhaseRivu.StopAndSendEvent(_isNextPhaseOpened ? "Show" : "Hide");
    }

    void EnableButton() => _nextPhaseButton.Interactable = true;
}
