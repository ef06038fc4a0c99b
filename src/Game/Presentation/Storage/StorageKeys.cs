/*
 * Supplies the entry names that callers pass to the storage's Save, Load and Delete.
 * PlayerPrefsManager appends the player's id to the name, so the constants hold only what players
 * share. The texts must stay distinct, or two features would overwrite each other's records. After
 * a change of text, Load no longer finds the old entry and returns its default.
 */
namespace Hollowmere.Presentation;

/// <summary>The names under which features keep their records in the player's storage. One that ends in "_" is followed by an id.</summary>
public static class StorageKeys
{
    /// <summary>
    /// For a player with id 42 the full key is "translated_name, Pid: 42".
    /// </summary>
    public const string TranslatedName = "translated_name";
    public const string HasSeenJobStory = "has_seen_job_story_";
    /// <summary>
    /// PlayerPrefsManager uses this without an id after it: one entry holds the list of the
    /// UniqueIds of seen contracts.
    /// </summary>
    public const string HasSeenJobContract = "has_seen_job_contract_";
    /// <summary>
    /// One entry maps contract slot ids to collection times, so saving one slot rewrites the whole
    /// dictionary.
    /// </summary>
    public const string JobContractRewardCollectedTimes = "job_contract_reward_collected_times";
    public const string HasSeenEventStarted = "has_seen_event_started_";
    public const string HasSeenEventEnd = "has_seen_event_end_";
    public const string HasSeenEventIntroduction = "has_seen_event_introduction";
    public const string HasSeenEventPass = "has_seen_event_pass_";
    public const string HasSeenEventInEventHub = "has_seen_event_in_event_hub";
    public const string HasSeenEventBoostActivated = "has_seen_event_boost_activated";
    public const string HasSeenEventsUnlocked = "has_seen_events_unlocked";
    /// <summary>
    /// Only the text finds the entry, so the constant can be renamed freely but the text can't.
    /// </summary>
    public const string FortuneTrainLastArrivalAt = "fortune_train_last_animation_at";
    public const string HasSeenCompetitionInEventHub = "has_seen_competition_in_event_hub";
    public const string ReadCompetitions = "read_competitions";
    public const string HasSeenSeasonPass = "has_seen_season_pass_";
    public const string LastSeenSeasonMilestones = "last_seen_season_milestones";
    public const string CompletionState = "completion_state_";
    public const string WasLockedKey = "was_locked_";
    public const string HasSeenRegionPassAnimation = "has_seen_region_pass_animation";
    public const string CityShopSeenOnLevel = "city_shop_seen_on_level";
    public const string NewAvatars = "new_avatars";
    public const string NewBuildings = "new_buildings";
    public const string NewTrains = "new_trains";
    public const string SeenOffers = "seen_offers";
    public const string RegisteredMarkets = "registered_markets";
    public const string SpecificOfferLastOpened = "specific_offer_last_opened";
    public const string HasSeenJourneyOffer = "has_seen_journey_offer";
    public const string SpecialOfferPromoSpawnTimes = "special_offer_promo_spawn_times";
    public const string PassPromoSpawnTimes = "pass_promo_spawn_times";
    public const string RailBuilderSeenInfoScreens = "railbuilder_seen_info_screens";
    public const string HasPutOffTrainRepair = "has_put_off_train_repair";
    public const string HasSeenLuckyWheel = "has_seen_lucky_wheel";
    /// <summary>
    /// The exact spelling is part of the stored key, so existing entries depend on it.
    /// </summary>
    public const string HasSeenOrvelIdCelebrationPopup = "has_seen_orvel_id_celebreation_popup";
    public const string HasFloatingNotificationsActive = "has_floating_notifications_active";
    public const string ShowFloatingNotificationsInPopups = "show_floating_notifications_in_popups";
    public const string DebugSetting = "debug_setting";
    public const string HasProdConsoleActive = "has_prod_console_active";
}
