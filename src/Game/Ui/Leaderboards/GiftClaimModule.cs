using Corvane.Qorin.Utils;

namespace Hollowmere.Ui;

/// <summary>Shows the state of the reward above a board that has ended, and opens the reward when it has arrived.</summary>
public sealed class GiftClaimModule : LeaderboardModule
{
    /// <summary>
    /// The ids of the gifts that were opened without a click. If the player puts one aside, it is not opened again but stays in its row.
    /// </summary>
    readonly HashSet<string> _opened = [];

    /// <summary>
    /// Whether the board has a reward. The boards of a guild's members have none: they only show who earned the guild's points.
    /// </summary>
    bool Pays => BoardId.Category is not (LeaderboardCategory.LeagueGuildContribution or LeaderboardCategory.GlobalGuildContribution);

    public override void Show()
    {
        TryClaim();
        RegisterEvent<GiftEvents.OnGiftAdded>(_ => ScheduleOnNextTick(Look));
        RegisterEvent<GiftEvents.OnGiftClaimed>(_ => Leaderboard.Refresh());
    }

    public override void Refresh(List<LeaderboardElementData> boardData)
    {
        if (!Pays || Leaderboard.TimedActivity?.Activity.HasEnded(Context.ServerTime) != true) return;
        if (FindGift() != null) boardData.Add(Leaderboard.Row(-1, new PendingRewardContent("board.prize_waits".Translate(), Claim)));
        else if (Outstanding() is { } text) boardData.Add(Leaderboard.Row(-1, new PendingRewardContent(text)));
        else Context.Leaderboards.GetLocalRank(BoardId)?.RewardClaimed = true;    // the server sets it only later, and never for teams
    }

    void Look()
    {
        TryClaim();
        Context.ProcessCommand(new RequestLeaderboardUpdateInput(BoardId, Force: true));
    }

    void TryClaim()
    {
        if (Pays && FindGift() is { } gift && _opened.Add(gift.Id)) Claim();
    }

    void Claim()
    {
        var gifts = Context.GetManager<GiftPresenter>()!;
        if (BoardId.Category == LeaderboardCategory.Contest) gifts.ClaimRound(BoardId.CommunityId, BoardId.Round);
        else if (BoardId.Category == LeaderboardCategory.ContestWinner) gifts.ClaimCommunityWinners(BoardId.CommunityId);
        else if (BoardId.Category == LeaderboardCategory.CommunityContribution) gifts.ClaimCommunityContribution(BoardId.CommunityId);
        else gifts.ClaimCompetition(BoardId.LeaderboardId!);
    }

    GiftData? FindGift()
    {
        List<GiftData> gifts = [];
        Context.GetModel<IGiftModel>().GetGifts(gifts, gift => BoardOf(gift.Metadata) == BoardId, includeUnavailable: false);
        return gifts.FirstOrDefault();
    }

    BoardId BoardOf(GiftMetadata? reason) => reason switch
    {
        CompetitionGiftMetadata won => BoardId with { LeaderboardId = won.LeaderboardId },
        CommunityRoundsGiftMetadata won => new(LeaderboardCategory.Contest, won.CommunityId, won.Round),
        CommunityWinnersGiftMetadata won => new(LeaderboardCategory.ContestWinner, won.CommunityId, round: 1),
        CommunityContributionGiftMetadata won => new(LeaderboardCategory.CommunityContribution, won.CommunityId),
        _ => BoardId.Empty,
    };

    /// <summary>
    /// Returns a text that says that the reward is on its way or why there is none; null if the player has already received it.
    /// </summary>
    string? Outstanding()
    {
        if (Context.GetModel<ICompetitionModel>().Find(BoardId.LeaderboardId) is { } competition) return Outstanding(competition);
        if (Context.GetModel<ICommunityModel>().FindCommunity(BoardId.CommunityId) is not { } team) return "GUI1470".Translate();
        var (hasCome, least) = BoardId.Category switch
        {
            LeaderboardCategory.Contest => (team.IsRoundClaimed(BoardId.Round),
                team.Definition.Rounds.First(row => row.Round == BoardId.Round).MinRequiredProgressForClaimReward),
            LeaderboardCategory.ContestWinner => (team.AreWinnersClaimed, team.Definition.MinRequiredProgressForReward),
            _ => (team.IsContributionClaimed, Leaderboard.Board!.Progresses.Min(static tier => tier.Progress)),
        };
        if (hasCome) return null;
        return (Leaderboard.Board!.Content as CommunityLeaderboardContent)?.PlayerProgress < least ? TooFew() : "GUI1287".Translate();
    }

    string? Outstanding(CompetitionData competition)
    {
        if (competition.HasReceivedReward) return null;
        if (competition.EnrolledAt == null) return "GUI1470".Translate();
        return competition.ContentCategory != ContentCategory.Guild && competition.Progress?.Progress is not > 0
            ? TooFew()
            : "GUI1287".Translate();
    }

    string TooFew() =>
        "GUI1358".Translate(Context.Definitions.Get<ArticleDefinition>(Leaderboard.ProgressArticleId).SpriteId.ToSpriteTag());
}
