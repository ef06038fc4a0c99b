namespace Hollowmere.Ui;

/// <summary>Shows a community contest round by round, or its winners when no round is left. A round whose reward waits comes first.</summary>
public sealed class CommunityRoundsTab : EventTab
{
    [Wire] CommunityTeamPanel _teamPanel = null!;
    [Wire] RoundsButtonPanel _roundsPanel = null!;
    [Wire] LeaderboardTab _roundsLeaderboard = null!;
    [Wire] LeaderboardTab _winnersLeaderboard = null!;
    [Wire] Button _detailButton = null!;
    [Wire] Text _detailText = null!;

    CommunityData? Team => Context.GetModel<ICommunityModel>().FindCommunity(Event.Definition.CommunityId);

    public override bool HasContent() => Team?.Definition.Rounds.Count > 1;

    protected override void OnShow()
    {
        Hide();
        int round = Event.FindWaitingRound(Context) ?? Event.OpenRound(Context.ServerTime);
        _teamPanel.Init(Event);
        _roundsPanel.SetActive(round > 0);
        _roundsLeaderboard.SetActive(round > 0);
        _winnersLeaderboard.SetActive(round == 0);
        if (round > 0)
        {
            _roundsPanel.Init(Event.Definition.CommunityId, ShowRound, round);
            ShowRound(round);
        }
        else _winnersLeaderboard.ShowWinners(Event);
        _detailText.Value = (round > 0 ? "GUI1285" : "GUI1286").Translate();
        _detailButton.SetOnClickListener(round > 0 ? OnShowStandingsClicked : OnShowRoundsClicked);
        RegisterEvent<EventPresentationEvents.OnActiveRoundChanged>(_ => ScheduleOnNextTick(Show));
        RegisterEvent<CommunityEvents.OnRoundRewardClaimed>(_ => ScheduleOnNextTick(Show));
    }

    protected override void OnHide()
    {
        _roundsLeaderboard.Hide();
        _winnersLeaderboard.Hide();
    }

    void ShowRound(int round) => _roundsLeaderboard.ShowRound(Event, round);
    void OnShowStandingsClicked() => Context.Popups.Open(new CommunityStandingsParameters(Event));
    void OnShowRoundsClicked() => Context.Popups.Open(new CommunityRoundsParameters(Event));
}

/// <summary>The team that the player has joined.</summary>
public sealed class CommunityTeamPanel : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Text _nameText = null!;
    [Wire] TeamPicture _picture = null!;

    public void Init(EventData data)
    {
        if (Context.GetModel<ICommunityModel>().FindCommunity(data.Definition.CommunityId)?.TeamDefinition is not { } team) return;
        _nameText.Value = team.TitleLocaKey.Translate();
        _picture.Init(team);
    }
}
