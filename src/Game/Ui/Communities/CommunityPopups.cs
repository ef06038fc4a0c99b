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

    protected override void Init() => _roundsPanel.Init(Parameters.Data, _leaderboard, Parameters.Data.CommunityRounds!.Keys.Max());

    protected override void OnClose()
    {
        base.OnClose();
        _leaderboard.Hide();
    }
}

/// <summary>How the teams stand in the whole contest.</summary>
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
