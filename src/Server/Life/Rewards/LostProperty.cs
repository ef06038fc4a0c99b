using Definitions.Game;

namespace Hollowmere.Server;

/// <summary>What the player had earned and not taken when its time was over. Nothing of it is lost: it comes as a gift.</summary>
static class LostProperty
{
    const int Found = 2;

    /// <summary>When the game starts, where no command can be sent.</summary>
    /// <param name="player">The player.</param>
    /// <param name="records">His models.</param>
    /// <param name="items">All of it; nothing for none.</param>
    /// <param name="of">Where it was earned; null for the tasks of a day.</param>
    public static void Keep(Player player, InitialData records, IEnumerable<Item> items, PresentationDataDefinition? of) =>
        Keep(player, records, items, new LeftoverGiftMetadata { PresentationDataId = of?.Id ?? 0 });

    public static void Keep(Player player, InitialData records, IEnumerable<Item> items, LeftoverGiftMetadata source)
    {
        var reward = new Reward(items);
        if (!reward.IsEmpty()) Give(records, Wrap(player, reward, source));
    }

    /// <summary>While the game runs.</summary>
    public static void Send(Player player, Reward reward, PresentationDataDefinition? of) =>
        player.Send(Wrap(player, reward, new LeftoverGiftMetadata { PresentationDataId = of?.Id ?? 0 }));

    /// <summary>As the game will read it.</summary>
    public static void Give(InitialData records, GiftAddedData gift) =>
        records.OfOrNew<GiftsSessionData>("gifts").Gifts.Add(WireJson.Read<GiftSessionData>(WireJson.Write(gift.Gift))!);

    static GiftAddedData Wrap(Player player, Reward reward, LeftoverGiftMetadata source) =>
        Envelopes.Prize(player, reward, Guid.NewGuid().ToString(), Found, source);
}
