namespace Hollowmere.Models.Shop;

/// <summary>A group of packs that the server offers a player for a time.</summary>
[Table("offer_special")]
public sealed class OfferSpecialDefinition : DefinitionBase, ISingleKeyDefinition
{
    SpecialOfferMetadata? _metadata;

    [PrimaryKey, Column("id")] public int Id { get; init; }
    [Column("name_loca_key")] public string? NameLocaKey { get; init; }
    [Column("offer_special_pack")] public string? OfferSpecialPackRaw { get; init; }

    /// <summary>One of <see cref="SpecialOfferPlacement"/> for an offer that has a tab of its own.</summary>
    [Column("placement")] public string? Placement { get; init; }

    /// <summary>One of <see cref="SpecialOfferShopElement"/>.</summary>
    [Column("shop_element")] public string ShopElement { get; init; } = "";

    [Column("hud_sprite_id")] public string? HudSpriteId { get; init; }
    [Column("priority")] public int Priority { get; init; }
    [Column("metadata")] public string? MetadataRaw { get; init; }
    [Column("event_id")] public int EventId { get; init; }
    [Column("season_id")] public int SeasonId { get; init; }

    public int Key => Id;

    /// <summary>The packs, in the order in which they are shown.</summary>
    public IReadOnlyList<int> OfferSpecialPackIds => field ??= DefinitionUtils.ParseInts(OfferSpecialPackRaw, ';');

    public SpecialOfferMetadata Metadata =>
        _metadata ??= string.IsNullOrEmpty(MetadataRaw) ? default : Parser.DeserializeObject<SpecialOfferMetadata>(MetadataRaw);
}

/// <summary>What an offer is about. An id is 0 if the offer has nothing to do with it.</summary>
public readonly record struct SpecialOfferMetadata(
    int SpecificTrainId, int UnlockedMilestoneId, int UnlockedDestinationId, bool IsRewardPass, List<int>? BoostedDestinationIds);

/// <summary>The ways in which a special offer is shown.</summary>
public static class SpecialOfferShopElement
{
    public const string SpecialOffer = "special_offer";
    public const string SpecialOfferWithBackground = "special_offer_background";
    public const string TemporaryDispatcher = "temporary_dispatcher";
    public const string CurrencyOfferBig = "currency_offer_big";
    public const string FlashOfferGems = "flash_offer_gems";
    public const string Staged = "special_offer_staged";
    public const string StagedBig = "special_offer_staged_big";
    public const string GreenOffer = "ecologi_offer";
    public const string BeginnersPack = "beginners_pack";
    public const string Deluxe = "special_offer_deluxe";
    public const string Lucky = "special_offer_lucky";
    public const string PowerGuaranteed = "power_guaranteed";
    public const string PowerGuaranteedB = "power_guaranteed_b";
    public const string PowerGuaranteedC = "power_guaranteed_c";
    public const string PowerGuaranteedD = "power_guaranteed_d";
    public const string Double = "special_offer_double";
    public const string Factory = "special_offer_factory";
    public const string EventPass = "special_offer_eventpass";
    public const string EpOffer = "ep_offer";
    public const string EpOfferFullscreen = "ep_offer_fullscreen";
    public const string AlignBottom = "special_offer_align_bottom";
    public const string JobQuestionnaire = "job_questionnaire";
    public const string WelcomeBack = "welcome_back";
    public const string Journey = "journey";
    public const string Engagement = "engagement";

    /// <summary>Elements that are shown in other places than the shop's special offers.</summary>
    public static readonly IReadOnlySet<string> OutOfShopElements = new HashSet<string>
        { TemporaryDispatcher, Factory, EventPass, EpOffer, EpOfferFullscreen, JobQuestionnaire, WelcomeBack, Journey, Engagement };

    public static readonly IReadOnlySet<string> EPOffers = new HashSet<string> { EpOffer, EpOfferFullscreen };

    /// <summary>Elements whose packs are bought one after the other.</summary>
    public static readonly IReadOnlySet<string> StagedElements = new HashSet<string> { Staged, StagedBig };

    /// <summary>Elements that have a popup of their own.</summary>
    public static readonly IReadOnlySet<string> StandaloneElements = new HashSet<string> { WelcomeBack, Journey };

    public static readonly IReadOnlySet<string> DispatcherElements = new HashSet<string> { TemporaryDispatcher, Factory };

    public static bool IsStaged(OfferSpecialDefinition offer) => StagedElements.Contains(offer.ShopElement);
}
