using Definitions.Game;

namespace Hollowmere.Server;

/// <summary>Rewards that the player has earned but not taken in time. They are not lost, but come as a gift.</summary>
static class UnclaimedRewards
{
    const int Found = 2;

    /// <summary>Adds the gift to the player's records. Used when the game starts, because no command can be sent then.</summary>
    /// <param name="records">The player's models.</param>
    /// <param name="items">The rewards. Without any, there is no gift.</param>
    /// <param name="of">Where they were earned; null for daily tasks.</param>
    public static void Keep(Player player, InitialData records, IEnumerable<Item> items, PresentationDataDefinition? of) =>
        Keep(player, records, items, new LeftoverGiftMetadata { PresentationDataId = of?.Id ?? 0 });

    public static void Keep(Player player, InitialData records, IEnumerable<Item> items, LeftoverGiftMetadata source)
    {
        var reward = new Reward(items);
        if (!reward.IsEmpty()) Give(records, Wrap(player, reward, source));
    }

    /// <summary>Sends the gift while the game runs.</summary>
    public static void Send(Player player, Reward reward, PresentationDataDefinition? of) =>
        player.Send(Wrap(player, reward, new LeftoverGiftMetadata { PresentationDataId = of?.Id ?? 0 }));

    /// <summary>Adds a gift to the records in the form in which the game reads it.</summary>
    public static void Give(InitialData records, GiftAddedData gift) =>
        records.GetOrAdd<GiftsSessionData>("gifts").Gifts.Add(WireJson.Read<GiftSessionData>(WireJson.Write(gift.Gift))!);

    static GiftAddedData Wrap(Player player, Reward reward, LeftoverGiftMetadata source) =>
        Envelopes.Prize(player, reward, Guid.NewGuid().ToString(), Found, source);
}
