using Corvane.Qorin.Utils;

namespace Hollowmere.Ui;

/// <summary>
/// Shows the state of the reward above a board that has ended, and opens the reward when it has arrived. If the player has missed the
/// reward of a contest's round, <see cref="RankCommunityRoundModule"/> says so instead.
/// </summary>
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

    protected override void OnShow(ref LeaderboardState state)
    {
        ScheduleOnNextTick(TryClaim);
        RegisterEvent<GiftEvents.OnGiftAdded>(OnGiftAdded);
        RegisterEvent<GiftEvents.OnGiftClaimed>(OnGiftClaimed);
    }

    public override void Refresh(List<LeaderboardElementData> boardData)
    {
        if (!Pays || Parameters.TimedActivity?.Activity.HasEnded(Context.ServerTime) != true) return;
        if (FindGift() != null) boardData.Add(Leaderboard.Row(-1, new PendingRewardContent("board.prize_waits".Translate(), Claim)));
        else if (!IsOutstanding(out string reason))
            Context.Leaderboards.GetLocalRank(BoardId)?.RewardClaimed = true;     // the server reports this only later, and never for teams
        else if (!Context.HasMissedRound(BoardId)) boardData.Add(Leaderboard.Row(-1, new PendingRewardContent(reason)));
    }

    void OnGiftAdded(GiftEvents.OnGiftAdded e) => ScheduleOnNextTick(Look);
    void OnGiftClaimed(GiftEvents.OnGiftClaimed e) => Leaderboard.Refresh();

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
        CommunityWinnersGiftMetadata won => new(LeaderboardCategory.ContestWinner, won.CommunityId, CommunityExtensions.DefaultRound),
        CommunityContributionGiftMetadata won => new(LeaderboardCategory.CommunityContribution, won.CommunityId),
        _ => BoardId.Empty,
    };

    /// <summary>Returns false if the player has already received the reward.</summary>
    /// <param name="reason">Why the player gets none; empty while the reward is on its way.</param>
    bool IsOutstanding(out string reason)
    {
        reason = "";
        if (Context.GetModel<ICompetitionModel>().Find(BoardId.LeaderboardId) is { } competition)
        {
            if (competition.HasReceivedReward) return false;
            if (competition.EnrolledAt == null) reason = "GUI1470".Translate();
            else if (competition.ContentCategory != ContentCategory.Guild && competition.Progress?.Progress is not > 0) reason = TooFew();
            return true;
        }
        if (Context.GetModel<ICommunityModel>().FindCommunity(BoardId.CommunityId) is not { } team)
        {
            reason = "GUI1470".Translate();
            return true;
        }
        var (hasCome, least) = BoardId.Category switch
        {
            LeaderboardCategory.Contest => (team.IsRoundClaimed(BoardId.Round), team.Definition.LeastProgressOf(BoardId.Round)),
            LeaderboardCategory.ContestWinner => (team.AreWinnersClaimed || !HasPrizeForTeam(), team.Definition.MinRequiredProgressForReward),
            _ => (team.IsContributionClaimed, Leaderboard.Board!.Progresses.Min(static tier => tier.Progress)),
        };
        if ((Leaderboard.Board!.Content as CommunityLeaderboardContent)?.PlayerProgress < least) reason = TooFew();
        return !hasCome;
    }

    bool HasPrizeForTeam() =>
        Context.Leaderboards.GetLocalRank(BoardId) is { } team && !Context.Leaderboards.GetReward(BoardId, team.Position).IsEmpty();

    string TooFew() =>
        "GUI1358".Translate(Context.Definitions.Get<ArticleDefinition>(Leaderboard.ProgressArticleId).SpriteId.ToSpriteTag());
}
