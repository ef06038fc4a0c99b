/*
 * Keeps marks of what the player accepted or saw, using the class's typed getters and setters,
 * which add the player's id to each key. Each kind of offer needs only one stored end time,
 * because a check compares against it; chat rooms get an entry each.
 */
namespace Hollowmere.Presentation;

/// <summary>Stores what the player has accepted or seen.</summary>
public sealed partial class PlayerPrefsManager
{
    const string DisclaimerKey = "DISCLAIMER_KEY";
    const string SeenDailyOfferExpiredTime = "DAILY_OFFER_SEEN_EXPIRED_TIME";
    const string SeenGoldOfferExpiredTime = "GOLD_OFFER_SEEN_EXPIRED_TIME";
    const string LastSeenMessageKeyInGuildChatRoom = "LAST_SEEN_GUILD_CHAT_MESSAGE_";
    public const string HasVisitedCityBuildingsShop = "HAS_VISITED_CITY_BUILDIINGS_SHOP";
    public const string HasOfferWallBeenPresented = "HAS_OFFER_WALL_BEEN_PRESENTED";

    public void AcceptDisclaimer() => SetBool(DisclaimerKey, true);
    public bool IsDisclaimerAccepted() => GetBool(DisclaimerKey, false);

    /// <summary>Marks the offers that end at this time or earlier as seen.</summary>
    public void SetSeenDailyOfferExpireTime(DateTime time) => SetDateTime(SeenDailyOfferExpiredTime, time);
    /// <summary>
    /// With nothing stored the date is DateTime.MinValue, so an offer with any later end time
    /// counts as unseen.
    /// </summary>
    public bool HasSeenDailyOfferExpireTime(DateTime time) => time <= GetDateTime(SeenDailyOfferExpiredTime);
    public void SetSeenGoldOffer(DateTime time) => SetDateTime(SeenGoldOfferExpiredTime, time);
    public bool HasSeenGoldOffer(DateTime time) => time <= GetDateTime(SeenGoldOfferExpiredTime);

    /// <summary>
    /// The room's id completes the key, so reading one room leaves the mark of another untouched.
    /// </summary>
    public void SetLastSeenMessageKeyInGuildChatRoom(string roomId, string messageKey) =>
        SetString(LastSeenMessageKeyInGuildChatRoom + roomId, messageKey);
    public string GetLastSeenMessageKeyInGuildChatRoom(string roomId) => GetString(LastSeenMessageKeyInGuildChatRoom + roomId);
}
