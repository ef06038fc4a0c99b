namespace Hollowmere.Presentation;

/// <summary>
/// Hands the player his gifts. A prize waits while the screen of its contest can still hand it out; those of guilds and minigames are
/// left to their screens.
/// </summary>
public sealed class GiftPresenter : ManagerBase
{
    /// <summary>Of the next look at all gifts.</summary>
    DateTime _checkTime = DateTime.MinValue;

    IGiftModel Gifts => Context.GetModel<IGiftModel>();

    public override void Init() => RegisterEvent<GiftEvents.OnGiftAdded>(OnGiftAdded);
    public override void PostInit() => Schedule(CheckGifts, 0, 1);

    /// <summary>Each of these shows a prize at once, and is false when there is none.</summary>
    public bool ClaimCompetition(string id) => Show<CompetitionGiftMetadata>(prize => prize.LeaderboardId == id);

    public bool ClaimRound(int communityId, int round) =>
        Show<CommunityRoundsGiftMetadata>(prize => prize.CommunityId == communityId && prize.Round == round);

    public bool ClaimCommunityWinners(int communityId) => Show<CommunityWinnersGiftMetadata>(prize => prize.CommunityId == communityId);

    public bool ClaimCommunityContribution(int communityId) =>
        Show<CommunityContributionGiftMetadata>(prize => prize.CommunityId == communityId);

    /// <summary>Nothing for one that was claimed meanwhile, or is being shown.</summary>
    public void ShowGift(string id)
    {
        if (Gifts.Get(id, includeUnavailable: false) is { } gift && Context.Popups.Get<GiftPopup>()?.Shows(gift) != true)
            Context.Popups.Open(new GiftCodeRewardParameters(gift));
    }

    /// <summary>Shows it as soon as nothing else has the player's attention, unless it is left to another screen.</summary>
    public void Offer(GiftData gift)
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
        if (Gifts.Get(e.Id, includeUnavailable: true) is { IsVisible: true } gift) Offer(gift);
    }

    void CheckGifts()
    {
        if (Context.ServerTime < _checkTime) return;
        _checkTime = DateTime.MaxValue;
        var gifts = new List<GiftData>();
        Gifts.GetGifts(gifts, static gift => gift.IsVisible, includeUnavailable: true);
        foreach (var gift in gifts) Offer(gift);
    }

    /// <summary>None for a gift that is not shown here.</summary>
    DateTime? DueAt(GiftData gift) => (gift.Definition.ClaimCategory, gift.Metadata) switch
    {
        (GiftTypeDefinition.DefaultClaimCategory, _) => DateTime.MinValue,
        (GiftClaimCategory.Competition, CompetitionGiftMetadata prize) =>
            Context.GetModel<ICompetitionModel>().Find(prize.LeaderboardId)?.Activity.ExpiresAt ?? DateTime.MinValue,
        (GiftClaimCategory.Community, CommunityRoundsGiftMetadata prize) => EndOf(prize.CommunityId),
        (GiftClaimCategory.Community, CommunityWinnersGiftMetadata prize) => EndOf(prize.CommunityId),
        (GiftClaimCategory.Community, CommunityContributionGiftMetadata prize) => EndOf(prize.CommunityId),
        (GiftClaimCategory.Competition or GiftClaimCategory.Community, _) => Misfit(gift),
        _ => null,
    };

    /// <summary>Where the player has no team the prize is one of an earlier run, and its screen has gone.</summary>
    DateTime EndOf(int communityId) => Context.GetModel<ICommunityModel>().HasPlayerJoinedTeam(communityId)
        && Context.GetModel<IEventModel>().GetByCommunityId(communityId) is { } data ? data.Activity.ExpiresAt : DateTime.MinValue;

    /// <summary>No screen will find it, and the player should not lose it.</summary>
    static DateTime Misfit(GiftData gift)
    {
        Log.Warning($"Gift '{gift.Id}' of type {gift.Type} has incorrect metadata.", nameof(GiftPresenter));
        return DateTime.MinValue;
    }
}
