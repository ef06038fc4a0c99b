/*
 * Holds the events about a player's gifts, such as those GiftModel raises on adding and claiming,
 * and the error codes with which the claim commands refuse an input.
 */
namespace Hollowmere.Models.Gifts;

public static class GiftEvents
{
    public readonly record struct OnGiftAdded(string Id, int GiftType, string? MetadataCategory) : IEvent;
    public readonly record struct OnGiftClaimed(string Id, int GiftType, GiftData Gift) : IEvent;
    public readonly record struct OnGiftRemoved(string Id, int GiftType) : IEvent;
}

public static class GiftErrors
{
    public const int DoesNotExist = 9001;
    public const int NotGrouped = 9002;
    public const int IsGrouped = 9003;
    public const int NotAvailable = 9004;
}
