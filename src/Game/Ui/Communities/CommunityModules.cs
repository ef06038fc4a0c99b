using Corvane.Qorin.Utils;

namespace Hollowmere.Ui;

/// <summary>Adds a row below the board of a running round, which shows what the player still has to contribute for its reward.</summary>
public sealed class CommunityRoundModule : LeaderboardModule
{
    public override void Refresh(List<LeaderboardElementData> boardData)
    {
        if (Leaderboard.Board?.Content is not CommunityRoundsLeaderboardContent own
            || !Leaderboard.TimedActivity!.Activity.IsPlayable(Context.ServerTime)) return;
        int least = Context.Definitions.Get<CommunityDefinition>(BoardId.CommunityId).Rounds.First(row =>
            row.Round == BoardId.Round).MinRequiredProgressForClaimReward;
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
    [Wire] Text _progressText = null!;
    [Wire] Text _rankingText = null!;

    public override void Show() => _teamPanel.Init((EventData)Leaderboard.TimedActivity!);

    public override void Refresh(List<LeaderboardElementData> boardData)
    {
        int points = (Leaderboard.Board!.Content as CommunityLeaderboardContent)?.PlayerProgress ?? 0;
        var tier = Context.Definitions.Find<CommunityContributionDefinition>(Context.Leaderboards.GetLocalRank(BoardId)?.Position ?? 0);
        var article = Context.Definitions.Get<ArticleDefinition>(Leaderboard.ProgressArticleId);
        _progressText.Value = $"{points:N0} {article.SpriteId.ToSpriteTag()}";
        _rankingText.Value = tier == null
            ? "DYN014".Translate()
            : "community.tier".Translate(tier.TopNumber);
    }
}

/// <summary>Updates the card beside a leaderboard of the event popup.</summary>
public sealed class StandingModule : LeaderboardModule
{
    public override void Show() => Get<StandingCard>()!.Init(Leaderboard.TimedActivity!);
}

public sealed class RankCommunityRoundModule : RankModule
{
    [Wire] Text _nameText = null!;
    [Wire] TeamPicture _picture = null!;

    protected override void OnInit()
    {
        var community = Context.Definitions.Get<CommunityDefinition>(Rank.CommunityId);
        if ((Rank.LeaderboardGroupId.TryParseInt(out int id) ? community.FindTeam(id) : null) is not { } team)
        {
            Log.Error($"No team found for community '{community.Id}' and team '{Rank.LeaderboardGroupId}'.", "Leaderboard");
            return;
        }
        _nameText.Value = team.TitleLocaKey.Translate() + (Rank.Bonus > 0 ? $" +{Rank.Bonus.Percent()}" : "");
        _picture.Init(team);
    }
}

public sealed class RankCommunityContributionModule : RankModule
{
    [Wire] Text _nameText = null!;
    [Wire] Image _logo = null!;

    protected override void OnInit()
    {
        var tier = Context.Definitions.Get<CommunityContributionDefinition>(Rank.Position);
        _nameText.Value = tier.NameLocaKey.Translate(tier.TopNumber);
        Context.Assets.LoadSprite(_logo, tier.RankSpriteId);
    }
}
