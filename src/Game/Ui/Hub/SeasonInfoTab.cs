/*
 * Fills a tab with one season's texts and countdown, then follows the Next links from that season
 * to fill a row of panels, one season to a panel. Init has to store the season before OnShow reads
 * it. Each panel turns the phase it is handed into a row of pooled marks, and takes null for a
 * season that has no phase to show.
 */
namespace Hollowmere.Ui;

/// <summary>Shows what the season is about, how far it has come, and which seasons follow.</summary>
public sealed class SeasonInfoTab : PopupTab
{
    [Wire] Text _heading = null!;
    [Wire] Text _bodyText = null!;
    [Wire] Text _phaseText = null!;
    [Wire] CountdownBehaviour _countdown = null!;
    [Wire] List<SeasonPanelBehaviour> _seasonPanels = [];

    SeasonData _season = null!;

    public void Init(SeasonData season) => _season = season;

    protected override void OnShow()
    {
        var (texts, times, now) = (_season.Definition.Presentation, _season.Activity, Context.ServerTime);
        _heading.Value = "GLD190".Translate(texts.WindowTitleLoca.Translate());
        _bodyText.Value = (times.HasEnded(now) ? texts.DescriptionTitleFinishedLoca : texts.DescriptionBodyLoca).Translate();
        // The end is tested first: a season that has ended has also started, and would otherwise
        // be described as running.
        _phaseText.Value = (times.HasEnded(now) ? "GLD228" : times.HasStarted(now) ? "event.ends_in" : "GLD161").Translate();
        _countdown.Init(now + times.GetTimeUntilNextPhase(now));
        var shown = _season.Definition;
        foreach (var panel in _seasonPanels)
        {
            // The chain can be shorter than the list. With three panels and two seasons, the third
            // finds null and is hidden.
            panel.SetActive(shown != null);
            // Later seasons get null. The tab's own season gets its last phase once it has ended,
            // the model's current phase while it runs, and its first phase before the start.
            if (shown != null)
                panel.Init(shown, shown != _season.Definition ? null
                    : times.HasEnded(now) ? shown.Phases[^1]
                    : times.HasStarted(now) ? Context.GetModel<ISeasonModel>().CurrentPhase?.Definition
                    : shown.Phases[0]);
            shown = shown?.Next;
        }
    }
}

/// <summary>One season with a mark for each of its phases.</summary>
public sealed class SeasonPanelBehaviour : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Image _seasonIcon = null!;

    /// <summary>Has the colour of the season.</summary>
    [Wire] Image? _ground;
    [Wire] Text? _seasonName;
    [Wire] UiRect? _highlight;
    [Wire] SpriteBehaviour _phaseIconPrefab = null!;
    [Wire] UiRect _phasesParent = null!;
    [Wire] Sprite _activePhaseSprite = null!;
    [Wire] Sprite _inactivePhaseSprite = null!;

    /// <param name="phase">The phase that the season has reached; null if another season comes first.</param>
    public void Init(SeasonDefinition season, SeasonPhaseDefinition? phase)
    {
        Context.Assets.LoadSprite(_seasonIcon, season.Presentation.BannerSpriteId);
        _seasonIcon.Effect = phase == null ? UiLook.Gray : UiLook.Plain;
        _ground?.Color = season.Presentation.BackgroundColor;
        _seasonName?.Value = season.Presentation.WindowTitleLoca.Translate();
        _highlight.SetActiveSafe(season.Id == Context.GetModel<ISeasonModel>().Current?.Id);
        // Marks from an earlier call go back first, or they would stand beside the new ones.
        Context.Pool.ReturnChildren(_phaseIconPrefab, _phasesParent);
        // With phases 1, 2 and 3 and phase 2 reached, two marks are active. A null phase makes the
        // comparison false, so none is.
        foreach (var row in season.Phases)
            Context.Pool.Retrieve(_phaseIconPrefab, _phasesParent)!
                .Init(row.Phase <= phase?.Phase ? _activePhaseSprite : _inactivePhaseSprite);
    }
}
