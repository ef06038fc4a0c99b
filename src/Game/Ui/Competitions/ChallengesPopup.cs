namespace Hollowmere.Ui;

/// <param name="SelectedChallenge">The challenge whose page is shown first.</param>
/// <param name="OnClose">Called when the popup closes.</param>
[PopupData(PopupIds.Challenges)]
public readonly record struct ChallengesParameters(CompetitionData SelectedChallenge, Action? OnClose);

/// <summary>All challenges of one event, a page for each: a track of rewards, or a board.</summary>
public sealed class ChallengesPopup : ActivityPopup<ChallengesParameters>
{
    [Wire] UiRect _pages = null!;
    [Wire] LeaderboardTab _leaderboardPrefab = null!;
    [Wire] MilestonesTab _milestonesPrefab = null!;

    List<CompetitionData> _challenges = [];

    protected override ITimedActivity Subject => Selected;
    protected override IEnumerable<ITimedActivity> Followed => _challenges;

    CompetitionData Selected => _challenges.Find(one => one.Id == CurrentTab) ?? Parameters.SelectedChallenge;

    protected override void Init()
    {
        _challenges = [.. Context.OpenCompetitions().Where(IsMatch).OrderBy(static one => one.Activity.StartsAt)];
        if (_challenges.Count == 0)
        {
            base.OnExpired();
            return;
        }
        Clear();
        foreach (var challenge in _challenges) AddTab(challenge);
        Build(Selected.Id);
        foreach (var (button, challenge) in Buttons.Zip(_challenges)) button.SetCountdownTime(challenge.Activity.EndsAt);
    }

    protected override string GetDefaultTab() => _challenges[0].Id;

    protected override void InitTabs() { }

    protected override void InitHeader(PopupTab tab)
    {
        ShowHeader(Selected, Selected);
        Standing.Init(Selected, Selected, showsRules: false);            // the page has a head that says it
        Standing.ShowDescription(false);
        Join(Selected);
    }

    protected override void OnExpired() => Init();

    protected override void OnClose()
    {
        base.OnClose();
        Parameters.OnClose?.Invoke();
    }

    bool IsMatch(CompetitionData competition) =>
        competition.RelatedEventId == Parameters.SelectedChallenge.RelatedEventId && competition.IsRelevantChallenge(Context.GameModel);

    void Clear()
    {
        foreach (var tab in Tabs) tab.Hide();
        Context.Pool.ReturnChildren(_leaderboardPrefab, _pages);
        Context.Pool.ReturnChildren(_milestonesPrefab, _pages);
    }

    void AddTab(CompetitionData challenge)
    {
        var (times, now) = (challenge.Activity, Context.ServerTime);
        PopupTab tab = challenge.RelatedMilestoneId == 0 ? AddBoard(challenge) : AddTrack(challenge);
        tab.StandFor(challenge.Id, times.HasEnded(now) ? "GUI1549" : times.HasStarted(now) ? "" : "GUI1548",
            showCountdown: times.IsPlayable(now));
        tab.ButtonIconSpriteId = challenge.PresentationData.HudSpriteId;
        tab.ButtonHintLocaKey = challenge.PresentationData.WindowTitleLoca;
    }

    LeaderboardTab AddBoard(CompetitionData challenge)
    {
        var tab = Context.Pool.Retrieve(_leaderboardPrefab, _pages)!.FillParent();
        tab.Init(challenge);
        return tab;
    }

    MilestonesTab AddTrack(CompetitionData challenge)
    {
        var tab = Context.Pool.Retrieve(_milestonesPrefab, _pages)!.FillParent();
        tab.Init(new(null, Context.GetModel<IMilestoneModel>().ById(challenge.RelatedMilestoneId), challenge.PresentationData,
            new(Context, () => Context.ScreenNavigator.ToChallenges(challenge)), challenge));
        return tab;
    }
}
