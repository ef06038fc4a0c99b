/*
 * Shows the state of a run, fed in two ways. The trains left, the upgrade bar and the hint are
 * read from the session again whenever a task's state, the selection or the upgrades change. The
 * score instead follows the reward items that fly to the bar: it grows when one lands, so it can
 * lag behind what the session has collected. Init ties the view to a session and resets it, and
 * until then Refresh does nothing.
 */
namespace Hollowmere.Minigames;

/// <summary>
/// The bar at the top: the trains that are left, the score with its bonuses, and the progress towards the next upgrade. It
/// also tells beginners what to do next.
/// </summary>
public sealed class RailRushInfoView : RefreshingView
{
    const float FillTime = 0.3f;

    [Wire] Text _trainCountText = null!, _trainUnitText = null!, _collectedRewardText = null!, _upgradeText = null!, _hintText = null!;
    [Wire] Image _collectedArticleIcon = null!;
    [Wire] Slider _rewardProgress = null!;
    [Wire] AdventureBonusesView _bonuses = null!;
    [Wire] UiRect _upgradeProgress = null!;
    [Wire] ProgressBarFillAmountComponent _segmentPrefab = null!;
    [Wire] ItemAnimationTarget _animationTarget = null!;
    [Wire] CanvasGroup _hint = null!;
    [Wire] CrossFader _hintBefore = null!;

    /// <summary>
    /// One for each train needed for an upgrade, in the order shown.
    /// </summary>
    readonly List<ProgressBarFillAmountComponent> _segments = [];
    RailRushSession? _session;
    Tween? _counting;
    /// <summary>
    /// The sum of the items that have landed, and so the value the score is counting towards; the
    /// text may still show less.
    /// </summary>
    int _landed;

    public void Init(RailRushSession session)
    {
        _session = session;
        Context.Assets.LoadArticleSprite(_collectedArticleIcon, session.Settings.RewardArticleId);
        _animationTarget.SetHandledId(ItemCategory.Article, session.Settings.RewardArticleId);
        _bonuses.Init(session.StageDefinition.RewardTargetThreshold, session.StageDefinition.GetBonusRewards());
        _rewardProgress.Max = session.StageDefinition.RewardTargetThreshold;
        // The old segments go back to the pool before new ones are taken, so a second Init doesn't
        // leave the bar with those of the run before.
        Context.Pool.ReturnChildren(_segmentPrefab, _upgradeProgress);
        _segments.Clear();
        for (int i = 0; i < session.StageSettings.RequiredTasksForUpgrade; i++)
            _segments.Add(Context.Pool.Retrieve(_segmentPrefab, _upgradeProgress)!);
        // A count still running from an earlier run would write over the zero set next. That zero
        // also gives OnLanded a number to parse.
        _counting?.Kill();
        ShowScore(_landed = 0);
        Refresh();
    }

    protected override void WhenCreated()
    {
        RefreshOn<RailRushEvents.OnTaskStateChanged>();
        RefreshOn<RailRushEvents.OnSelectedTaskChanged>();
        RefreshOn<RailRushEvents.OnUpgradeSelected>();
        RegisterEvent<ItemAnimationEvents.OnFinished>(OnLanded);
    }

    protected override void Refresh()
    {
        if (_session == null) return;
        _trainCountText.Value = $"{_session.TrainsLeft}";
        _trainUnitText.Value = "rush.trains_left".Translate(_session.TrainsLeft);
        ShowUpgrade(_session);
        ShowHint(_session);
    }

    void OnLanded(ItemAnimationEvents.OnFinished e)
    {
        // The event is raised for item animations to other targets too.
        if (e.Data.Target != _animationTarget) return;
        _counting?.Kill();
        // Counting goes on from the number on screen, so a second item causes no jump: if 100 is
        // on its way to 130 and 20 more land at 115, it counts from 115 to 150. The text must
        // therefore stay a plain whole number; a separator for thousands would make the parsing
        // throw.
        float shown = int.Parse(_collectedRewardText.Value, CultureInfo.InvariantCulture);
        _counting = Tween.Value(shown, _landed += e.Data.Item.Amount, FillTime, ShowScore).Ease(Ease.QuadOut).On(this);
    }

    void ShowScore(float score)
    {
        // The bar moves smoothly with the fraction, while the text and the bonuses get the nearest
        // whole number.
        int whole = (int)MathF.Round(score);
        (_rewardProgress.Value, _collectedRewardText.Value) = (score, $"{whole}");
        _bonuses.UpdateState(whole);
    }

    void ShowUpgrade(RailRushSession session)
    {
        // More trains may be collected before an upgrade is chosen, so progress is capped: 4
        // trains with 3 segments show as 3 of 3.
        int done = Math.Min(session.CurrentUpgradeProgress(), _segments.Count);
        _upgradeText.Value = session.HasUpgradesLeft
            ? "rush.upgrade.progress".Translate(done, _segments.Count)
            : "rush.upgrade.all".Translate();
        for (int i = 0; i < _segments.Count; i++)
        {
            _segments[i].SetProgress(i < done ? 1 : 0, 1);
            _segments[i].Get<Slider>()!.Fill!.Get<Image>()!.Effect = session.HasUpgradesLeft ? UiLook.Plain : UiLook.Gray;
        }
    }

    /// <summary>Tells the player what to do next, until the first train of a tutorial stage has been collected.</summary>
    void ShowHint(RailRushSession session)
    {
        bool isShown = session.StageDefinition.IsTutorial && session.CompletedTasksCount == 0;
        bool isSent = session.Tasks.Exists(static task => task.AssignedStationId != 0);
        // A selected train comes first, even if another is already on its way. A station id stays
        // on its task, so the hint to collect remains until the first train is collected, which
        // hides the hint.
        string hint = (session.SelectedTask != null ? "rush.hint.station" : isSent ? "rush.hint.collect" : "rush.hint.train").Translate();
        // Has to run before the new text is set, while the hint still shows the old one. It is
        // skipped if the hint is hidden already or stays the same, so an ordinary refresh starts
        // no fade.
        if (_hint.Object.Active && (!isShown || hint != _hintText.Value)) _hintBefore.Replace(_hint);
        _hint.Object.Active = isShown;
        _hintText.Value = hint;
    }
}
