namespace Hollowmere.Ui;

[PopupData(PopupIds.CommunityRounds)]
public sealed record CommunityRoundsParameters(EventData Data);

[PopupData(PopupIds.CommunityStandings)]
public sealed record CommunityStandingsParameters(EventData Data);

/// <summary>Every round of a contest, the last one first.</summary>
public sealed class CommunityRoundsPopup : MerrowPopup<CommunityRoundsParameters>
{
    [Wire] RoundsButtonPanel _roundsPanel = null!;
    [Wire] LeaderboardTab _leaderboard = null!;

    protected override void Init()
    {
        int round = Parameters.Data.FindWaitingRound(Context) ?? Parameters.Data.CommunityRounds!.Keys.Max();
        _roundsPanel.Init(Parameters.Data.Definition.CommunityId, ShowRound, round);
        ShowRound(round);
    }

    protected override void OnClose()
    {
        base.OnClose();
        _leaderboard.Hide();
    }

    void ShowRound(int round) => _leaderboard.ShowRound(Parameters.Data, round);
}

/// <summary>Shows how the teams stand in the whole contest.</summary>
public sealed class CommunityStandingsPopup : MerrowPopup<CommunityStandingsParameters>
{
    [Wire] LeaderboardTab _leaderboard = null!;

    protected override void Init() => _leaderboard.ShowWinners(Parameters.Data);

    protected override void OnClose()
    {
        base.OnClose();
        _leaderboard.Hide();
    }
}
