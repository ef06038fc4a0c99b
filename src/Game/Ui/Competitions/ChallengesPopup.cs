namespace Hollowmere.Ui;

/// <param name="SelectedChallenge">The challenge whose page is shown first.</param>
/// <param name="OnClose">Called when the popup closes.</param>
[PopupData(PopupIds.Challenges)]
public readonly record struct ChallengesParameters(CompetitionData SelectedChallenge, Action? OnClose);

/// <summary>The kinds of pages, each with a template of its own.</summary>
public static class TabConstants
{
    public const string LeaderboardChallenge = "LeaderboardChallenge";
    public const string MilestoneChallenge = "MilestoneChallenge";
}

/// <summary>All challenges of one event, a page for each: a track of rewards, or a board.</summary>
public sealed class ChallengesPopup : ActivityPopup<ChallengesParameters>
{
    [Wire] UiRect _pages = null!;
    [Wire] PrefabProvider<PopupTab> _tabPrefabs = new();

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
        Standing.Init(Selected, Selected, showsRules: false);            // the head of the page shows the rules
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
        _tabPrefabs.ReturnChildren(_pages, Context);
    }

    void AddTab(CompetitionData challenge)
    {
        bool isTrack = challenge.RelatedMilestoneId != 0;
        var prefab = _tabPrefabs.GetPrefab(isTrack ? TabConstants.MilestoneChallenge : TabConstants.LeaderboardChallenge);
        var tab = Context.Pool.Retrieve(prefab, _pages)!.FillParent();
        (tab as LeaderboardTab)?.Init(challenge);
        (tab as MilestonesTab)?.Init(new(null, Context.GetModel<IMilestoneModel>().ById(challenge.RelatedMilestoneId),
            challenge.PresentationData, new(Context, null), challenge));
        tab.StandFor(challenge.Id, GetButtonLocaKey(challenge), showCountdown: challenge.Activity.IsPlayable(Context.ServerTime));
        tab.ButtonIconSpriteId = challenge.PresentationData.HudSpriteId;
        tab.ButtonHintLocaKey = challenge.PresentationData.WindowTitleLoca;
    }

    string GetButtonLocaKey(ITimedActivity activity) =>
        activity.Activity.HasEnded(Context.ServerTime) ? "GUI1549" : activity.Activity.HasStarted(Context.ServerTime) ? "" : "GUI1548";
}
