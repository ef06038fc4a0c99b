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
    /// <param name="reason">Where it was earned.</param>
    public static void Keep(Player player, InitialData records, IEnumerable<Item> items, GiftMetadata reason)
    {
        var reward = new Reward(items);
        if (!reward.IsEmpty()) Give(records, Envelopes.Prize(player, reward, Guid.NewGuid().ToString(), Found, reason));
    }

    public static void Keep(Player player, InitialData records, IEnumerable<Item> items, PresentationDataDefinition? of) =>
        Keep(player, records, items, new LeftoverGiftMetadata { PresentationDataId = of?.Id ?? 0 });

    public static void Give(InitialData records, GiftAddedData gift)
    {
        var gifts = records.GetValueOrDefault("gifts") as GiftsSessionData ?? new();
        gifts.Gifts.Add(WireJson.Read<GiftSessionData>(WireJson.Write(gift.Gift))!);         // as the game will read it
        records["gifts"] = gifts;
    }
}
