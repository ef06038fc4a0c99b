namespace Hollowmere.Ui;

[PopupData(PopupIds.CommunityRounds)]
public sealed record CommunityRoundsParameters(EventData Data);

[PopupData(PopupIds.CommunityStandings)]
public sealed record CommunityStandingsParameters(EventData Data);

/// <summary>Every round of a contest, the last one first.</summary>
public sealed class CommunityRoundsPopup : BoardPopup<CommunityRoundsParameters>
{
    [Wire] RoundsButtonPanel _roundsPanel = null!;

    protected override void Init() => _roundsPanel.Init(Parameters.Data, Leaderboard, Parameters.Data.CommunityRounds!.Keys.Max());
}

/// <summary>How the teams stand in the whole contest.</summary>
public sealed class CommunityStandingsPopup : BoardPopup<CommunityStandingsParameters>
{
    protected override void Init() => Leaderboard.ShowWinners(Parameters.Data);
}
