namespace Hollowmere.Presentation;

/// <summary>
/// Shows the player their gifts. The prize of a contest is held back while the contest's own screen can still hand it out; those of guilds
/// and minigames are left to their screens.
/// </summary>
public sealed class GiftPresenter : ManagerBase
{
    /// <summary>When all gifts are checked next.</summary>
    DateTime _checkTime = DateTime.MinValue;

    IGiftModel Gifts => Context.GetModel<IGiftModel>();

    public override void Init() => RegisterEvent<GiftEvents.OnGiftAdded>(OnGiftAdded);
    public override void PostInit() => Schedule(CheckGifts, 0, 1);

    /// <summary>Shows a contest's prize at once. Returns false if there is none, as do the next three methods.</summary>
    public bool ClaimCompetition(string id) => Show<CompetitionGiftMetadata>(prize => prize.LeaderboardId == id);

    public bool ClaimRound(int communityId, int round) =>
        Show<CommunityRoundsGiftMetadata>(prize => prize.CommunityId == communityId && prize.Round == round);

    public bool ClaimCommunityWinners(int communityId) => Show<CommunityWinnersGiftMetadata>(prize => prize.CommunityId == communityId);

    public bool ClaimCommunityContribution(int communityId) =>
        Show<CommunityContributionGiftMetadata>(prize => prize.CommunityId == communityId);

    /// <summary>Opens a gift, unless it was claimed meanwhile or is being shown already.</summary>
    public void ShowGift(string id)
    {
        if (Gifts.Get(id, includeUnavailable: false) is { } gift && Context.Popups.Get<GiftPopup>()?.Shows(gift) != true)
            Context.Popups.Open(new GiftCodeRewardParameters(gift));
    }

    /// <summary>Shows a gift once it is due and nothing else needs the player's attention, unless it is left to another screen.</summary>
    public void TryClaimGift(GiftData gift)
    {
        if (DueAt(gift) is not { } due || gift.AvailableTo <= Context.ServerTime) return;
        if (gift.AvailableFrom > due) due = gift.AvailableFrom;
        if (due <= Context.ServerTime) Context.EnqueueAction(() => ShowGift(gift.Id));
        else if (due < _checkTime) _checkTime = due;
    }

    bool Show<T>(Predicate<T> isMeant) where T : GiftMetadata
    {
        var gifts = new List<GiftData>();
        Gifts.GetGifts(gifts, gift => gift.Metadata is T prize && isMeant(prize), includeUnavailable: false);
        if (gifts.Count > 0) ShowGift(gifts[0].Id);
        return gifts.Count > 0;
    }

    void OnGiftAdded(GiftEvents.OnGiftAdded e)
    {
        if (Gifts.Get(e.Id, includeUnavailable: true) is { IsVisible: true } gift) TryClaimGift(gift);
    }

    void CheckGifts()
    {
        if (Context.ServerTime < _checkTime) return;
        _checkTime = DateTime.MaxValue;
        var gifts = new List<GiftData>();
        Gifts.GetGifts(gifts, static gift => gift.IsVisible, includeUnavailable: true);
        foreach (var gift in gifts) TryClaimGift(gift);
    }

    /// <summary>Returns when a gift is due; null if it is left to another screen.</summary>
    DateTime? DueAt(GiftData gift) => (gift.Definition.ClaimCategory, gift.Metadata) switch
    {
        (GiftTypeDefinition.DefaultClaimCategory, _) => DateTime.MinValue,
        (GiftClaimCategory.Competition, CompetitionGiftMetadata prize) =>
            Context.GetModel<ICompetitionModel>().Find(prize.LeaderboardId)?.Activity.ExpiresAt ?? DateTime.MinValue,
        (GiftClaimCategory.Community, CommunityRoundsGiftMetadata prize) => EndOf(prize.CommunityId),
        (GiftClaimCategory.Community, CommunityWinnersGiftMetadata prize) => EndOf(prize.CommunityId),
        (GiftClaimCategory.Community, CommunityContributionGiftMetadata prize) => EndOf(prize.CommunityId),
        (GiftClaimCategory.Competition, _) => Misfit($"Competition gift '{gift.Id}' has incorrect metadata."),
        (GiftClaimCategory.Community, _) => Misfit(
            $"Unhandled community gift claim. Id:'{gift.Id}', Type:'{gift.Type}', Metadata:'{gift.Metadata?.GetType().Name}'."),
        (GiftClaimCategory.GuildJob or GiftClaimCategory.TrainTrisProgress or GiftClaimCategory.TrainTrisWagon, _) => null,
        var (category, _) => Misfit($"Unhandled gift claim category {category}."),
    };

    /// <summary>
    /// Returns the end of a community's event. If the player has no team, the prize is from an earlier run, whose screen no longer exists,
    /// so that it is due at once.
    /// </summary>
    DateTime EndOf(int communityId) => Context.GetModel<ICommunityModel>().HasPlayerJoinedTeam(communityId)
        && Context.GetModel<IEventModel>().GetByCommunityId(communityId) is { } data ? data.Activity.ExpiresAt : DateTime.MinValue;

    /// <summary>Makes a gift of an unknown kind due at once: no screen would find it, and the player would lose it.</summary>
    static DateTime Misfit(string problem)
    {
        Log.Warning(problem, nameof(GiftPresenter));
        return DateTime.MinValue;
    }
}
