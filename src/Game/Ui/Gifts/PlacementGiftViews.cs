namespace Hollowmere.Ui;

/// <summary>Shows a prize. The winner stands on a podium, in front of the place where the prize was won.</summary>
public abstract class PlacementGiftView : GiftView
{
    const string DefaultScenery = "film/podium";

    [Wire] CompetitionTrophyHeader _trophy = null!;
    [Wire] Image _scenery = null!, _sign = null!, _face = null!;
    [Wire] UiRect _avatar = null!;
    [Wire] GuildEmblemView _emblem = null!;

    /// <param name="position">The place; 0 if the prize is not for one.</param>
    /// <param name="customText">What the podium says instead of the place.</param>
    protected void InitPlacement(int position, string? customText = null) => _trophy.Init(position, customText);

    /// <summary>Shows a picture of where the prize was won, and an icon beside the winner.</summary>
    protected void ShowPlace(string? sceneryId, string? signId)
    {
        Context.Assets.LoadSprite(_scenery, string.IsNullOrEmpty(sceneryId) ? DefaultScenery : sceneryId);
        Context.Assets.LoadSprite(_sign, signId);
    }

    /// <summary>Shows the name of the contest in which the prize was won. Returns how it is presented.</summary>
    protected PresentationDataDefinition? ShowContest(int communityId)
    {
        var contest = Context.Definitions.Get<EventDefinition>()?.Find(row => row.CommunityId == communityId)?.PresentationData;
        if (contest != null) DescriptionText.Value = contest.WindowTitleLoca.Translate();
        return contest;
    }

    /// <summary>Shows a guild by its emblem, or else the player by their portrait.</summary>
    protected void ShowWinner(GuildData? guild = null)
    {
        _emblem.SetActive(guild != null);
        _avatar.SetActive(guild == null);
        if (guild != null) _emblem.Init(guild.Emblem);
        else Context.Assets.LoadSprite(_face, Context.Definitions.GetOrDefaultAvatar(Context.GetModel<IPlayerModel>().Avatar));
    }
}

/// <summary>
/// The prize of a competition. The view shows the competition's name and icon, since several competitions may end in one night.
/// </summary>
public sealed class CompetitionGiftView : PlacementGiftView
{
    protected override void OnInit()
    {
        if (Gift?.Metadata is not CompetitionGiftMetadata won) return;
        ShowWinner(won.ContentCategory == ContentCategory.Guild ? Context.GetModel<IGuildModel>().Current : null);
        InitPlacement(won.Position);
        var competition = Context.GetModel<ICompetitionModel>().Find(won.LeaderboardId);
        ShowPlace(competition?.PresentationData.EventHubSpriteId, competition?.PresentationData.HudSpriteId);
        if (competition == null) return;                                 // the competition ended long ago
        if (competition.PresentationData.EventHubSpriteId is not { Length: > 0 })
        {
            string kind = $"content category {won.ContentCategory} and scope {won.Scope}";
            Log.Error($"No competition gift view visuals specified for {kind}.", nameof(GiftPopup));
        }
        DescriptionText.Value = (won.ContentCategory != ContentCategory.Guild || IsOfPlace(Gift.Reward, won.Position, competition)
            ? competition.PresentationData.WindowTitleLoca
            : competition.Progress?.Progress is not > 0 ? "gift.league_without_points"
            : "gift.league_small_guild").Translate();
    }

    /// <summary>
    /// Whether the reward is the one for the player's place. Members without points, and members of small guilds, get the reward of the
    /// last place.
    /// </summary>
    bool IsOfPlace(Reward reward, int place, CompetitionData competition) =>
        reward.Normalize().SequenceEqual(Context.Definitions.GetCompetitionReward(competition.RewardType, place).Normalize());
}

/// <summary>The prize for the place of the player's team in a round of a contest.</summary>
public sealed class CommunityRoundsGiftView : PlacementGiftView
{
    protected override void OnInit()
    {
        if (Gift?.Metadata is not CommunityRoundsGiftMetadata round) return;
        ShowWinner();
        InitPlacement(round.Position);
        HeaderText.Value = "GUI944".Translate(round.Round);
        var contest = ShowContest(round.CommunityId);
        ShowPlace(contest?.EventHubSpriteId, Context.GetModel<ICommunityModel>().FindCommunity(round.CommunityId)?.TeamDefinition?.LogoSpriteId);
    }
}

/// <summary>The prize for the place of the player's team at the end of a contest.</summary>
public sealed class CommunityWinnersGiftView : PlacementGiftView
{
    protected override void OnInit()
    {
        if (Gift?.Metadata is not CommunityWinnersGiftMetadata winners) return;
        ShowWinner();
        InitPlacement(winners.Position);
        ShowContest(winners.CommunityId);
        var team = Context.Definitions.Get<CommunityTeamDefinition>()?.Find(
            row => row.CommunityId == winners.CommunityId && row.Id == winners.TeamId);
        ShowPlace(team?.PlaceSpriteId, team?.BannerSpriteId);
    }
}

/// <summary>The player's share for what they have contributed to their team.</summary>
public sealed class CommunityContributionGiftView : PlacementGiftView
{
    protected override void OnInit()
    {
        if (Gift?.Metadata is not CommunityContributionGiftMetadata share) return;
        ShowWinner();
        InitPlacement(0, "guild.share".Translate());
        var contest = ShowContest(share.CommunityId);
        var team = Context.GetModel<ICommunityModel>().FindCommunity(share.CommunityId)?.TeamDefinition;
        ShowPlace(team?.PlaceSpriteId ?? contest?.EventHubSpriteId, team?.BannerSpriteId);
    }
}
