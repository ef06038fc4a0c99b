using Corvane.Qorin.Utils;

namespace Hollowmere.Ui;

/// <summary>Adds a row below the board of a running round, which shows what the player still has to contribute for its reward.</summary>
public sealed class CommunityRoundModule : LeaderboardModule
{
    public override void Refresh(List<LeaderboardElementData> boardData)
    {
        if (Leaderboard.Board?.Content is not CommunityRoundsLeaderboardContent own
            || !Parameters.TimedActivity!.Activity.IsPlayable(Context.ServerTime)) return;
        int least = Context.Definitions.Get<CommunityDefinition>(BoardId.CommunityId).LeastProgressOf(BoardId.Round);
        string article = Context.Definitions.Get<ArticleDefinition>(Leaderboard.ProgressArticleId).SpriteId.ToSpriteTag();
        boardData.Add(Leaderboard.Row(int.MaxValue, new PendingRewardContent(own.PlayerProgress < least
            ? "GUI1359".Translate(own.PlayerProgress, least, article)
            : "community.enough".Translate(), Share: Math.Min(1, (float)own.PlayerProgress / Math.Max(1, least)))));
    }
}

/// <summary>Shows the player's contribution, and which tier it reaches, beside the list of tiers.</summary>
public sealed class CommunityContributionModule : LeaderboardModule
{
    [Wire] CommunityTeamPanel _teamPanel = null!;
    [Wire] Text _progressText = null!, _rankingText = null!;
    [Wire] Image _progressArticleImage = null!;

    public override void Refresh(List<LeaderboardElementData> boardData) => ShowProgress(Leaderboard.Board!);

    protected override void OnShow(ref LeaderboardState state) => _teamPanel.Init((EventData)Parameters.TimedActivity!);

    void ShowProgress(LeaderboardData board)
    {
        int points = (board.Content as CommunityLeaderboardContent)?.PlayerProgress ?? 0;
        var tier = Context.Definitions.Find<CommunityContributionDefinition>(Context.Leaderboards.GetLocalRank(BoardId)?.Position ?? 0);
        _progressText.Value = $"{points:N0}";
        Context.Assets.LoadArticleSprite(_progressArticleImage, Leaderboard.ProgressArticleId);
        _rankingText.Value = tier == null
            ? "DYN014".Translate()
            : "GUI607".Translate((tier.TopNumber / 100).ToString(tier.TopNumber % 1 == 0 ? "P0" : "P1", CultureInfo.CurrentCulture));
    }
}

/// <summary>Updates the card beside a leaderboard of the event popup.</summary>
public sealed class StandingModule : LeaderboardModule
{
    protected override void OnShow(ref LeaderboardState state) => Get<StandingCard>()!.Init(Parameters.TimedActivity!);
}

/// <summary>
/// A team in a round of a contest. If the player has contributed too little for the reward, the captain of their team says so, and again
/// after a click on the sign beside the reward.
/// </summary>
public sealed class RankCommunityRoundModule : RankModule
{
    [Wire] Text _nameText = null!;
    [Wire] TeamPicture _picture = null!;
    [Wire] InfoBubble _infoBubble = null!;
    [Wire] Button _infoButton = null!;

    /// <summary>How long the captain speaks, in seconds.</summary>
    [Wire] double _infoShowDuration = 3;

    /// <summary>The round of which the captain has spoken. They don't repeat it whenever the board is updated.</summary>
    BoardId _explained;

    protected override void WhenDisabled() => _explained = BoardId.Empty;

    protected override void OnInit()
    {
        if (Rank.FindTeam(Context) is not { } team) return;
        _nameText.Value = team.TitleLocaKey.Translate() + (Rank.Bonus > 0 ? $" +{Rank.Bonus.Percent()}" : "");
        _picture.Init(team);
        InitInfo(IsLocal && Context.HasMissedRound(Data.BoardId));
    }

    void InitInfo(bool hasMissedRound)
    {
        _infoButton.SetActive(hasMissedRound);
        if (hasMissedRound && Data.BoardId == _explained) return;
        _explained = hasMissedRound ? Data.BoardId : BoardId.Empty;
        _infoBubble.HideInstant();
        if (!hasMissedRound) return;
        _infoButton.SetOnClickListener(ShowInfo);
        _infoBubble.Init("GUI1358".Translate(Context.Definitions.Get<ArticleDefinition>(Data.ProgressArticleId).SpriteId.ToSpriteTag()));
        ShowInfo();
    }

    void ShowInfo()
    {
        _infoBubble.Show();
        _infoBubble.HideAfter(_infoShowDuration);
    }
}

/// <summary>
/// A range of ranks in a contest that win the same. A tick marks those that the player has reached, and a veil lies over all of these but
/// the best.
/// </summary>
public sealed class RankCommunityContributionModule : RankModule
{
    [Wire] Text _nameText = null!;
    [Wire] Image _logo = null!;
    [Wire] UiRect _tickImage = null!, _backgroundOverlayImage = null!;

    protected override void OnInit()
    {
        if (Context.Definitions.Find<CommunityContributionDefinition>(Rank.Position) is not { } tier)
        {
            Log.Error(
                $"No {nameof(CommunityContributionDefinition)} found for community '{Rank.CommunityId}' and position '{Rank.Position}'.",
                "Leaderboard");
            return;
        }
        _nameText.Value = tier.NameLocaKey.Translate(tier.TopNumber);
        Context.Assets.LoadSprite(_logo, tier.RankSpriteId);
        var board = Context.GetModel<ILeaderboardModel>().Get(Data.BoardId, allowCached: true);
        bool isReached = board?.Content is CommunityLeaderboardContent own && own.PlayerProgress >= Rank.Progress;
        _tickImage.SetActive(isReached);
        _backgroundOverlayImage.SetActive(isReached && !IsLocal);
    }
}

public static class CommunityRankExtensions
{
    /// <summary>Whether a round of a contest has ended, and the player has contributed too little for its reward.</summary>
    public static bool HasMissedRound(this PresentationContext context, BoardId id) =>
        id.Category == LeaderboardCategory.Contest
        && context.GetModel<ICommunityModel>().FindCommunity(id.CommunityId) is { } team
        && context.GetModel<IEventModel>().GetCommunityRound(id.CommunityId, id.Round)?.HasEnded(context.ServerTime) == true
        && context.GetModel<ILeaderboardModel>().Get(id, allowCached: true)?.Content is CommunityRoundsLeaderboardContent own
        && own.PlayerProgress < team.Definition.LeastProgressOf(id.Round);

    /// <summary>Returns the team of a rank; null, and an entry in the log, if the tables have no such team.</summary>
    public static CommunityTeamDefinition? FindTeam(this ProgressData rank, PresentationContext context)
    {
        if (!rank.LeaderboardGroupId.TryParseInt(out int id))
        {
            Log.Error($"Failed to parse team id from leaderboard group id. Data: {rank.LeaderboardGroupId}.", "Leaderboard");
            return null;
        }
        var team = context.Definitions.Get<CommunityDefinition>(rank.CommunityId).FindTeam(id);
        if (team == null) Log.Error($"No team found for community '{rank.CommunityId}' and team '{id}'.", "Leaderboard");
        return team;
    }
}
