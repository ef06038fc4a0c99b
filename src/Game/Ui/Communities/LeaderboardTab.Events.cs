namespace Hollowmere.Ui;

/// <summary>The leaderboards of an event. On a page of the event's popup, the page's id determines which one is shown.</summary>
public sealed partial class LeaderboardTab : IEventTab
{
    public const string GlobalCompetition = "global_competition";

    public void Init(EventData data)
    {
        if (TabId == "") return;                                         // the board is part of another page, which chooses what it shows
        if (TabId == GlobalCompetition) Init(data.FindRanking(Context));
        else if (TabId != EventTabs.Contributions) Log.Error($"Unsupported leaderboard tab with id '{TabId}'.", nameof(EventPopup));
        else if (Context.GetModel<ICommunityModel>().FindCommunity(data.Definition.CommunityId) is { } team)
            Init(new(LeaderboardCategory.CommunityContribution, team.CommunityId), data, team.Definition.ArticleIdToCollect);
        else Init(BoardId.Empty, null, 0);
    }

    /// <summary>Shows how the teams stand in one round of the event's contest.</summary>
    public void ShowRound(EventData data, int round)
    {
        var community = Context.Definitions.Get<CommunityDefinition>(data.Definition.CommunityId);
        Init(new(LeaderboardCategory.Contest, community.Id, round), data.GetCommunityRound(round)?.AsActivity(), community.ArticleIdToCollect);
        Show();
    }

    /// <summary>Shows the teams of the event's contest, ordered by the number of rounds that they have won.</summary>
    public void ShowWinners(EventData data)
    {
        var community = Context.Definitions.Get<CommunityDefinition>(data.Definition.CommunityId);
        Init(new(LeaderboardCategory.ContestWinner, community.Id, CommunityExtensions.DefaultRound), data, community.ArticleIdToCollect);
        Show();
    }
}
