using System.Reflection;

namespace Hollowmere.Server;

/// <summary>Wraps data that is sent with the name of its category.</summary>
static class Envelopes
{
    public static LeaderboardContentEnvelope Of<T>(T content) where T : LeaderboardContent =>
        new LeaderboardContentEnvelope<T>
        {
            Category = typeof(T).GetCustomAttribute<LeaderboardContentAttribute>()!.Category, Data = content,
        };

    /// <summary>Creates a gift that tells how it was won.</summary>
    public static GiftAddedData Prize(Player player, Reward reward, string id, int type, GiftMetadata? reason)
    {
        var prize = Grants.Wrap(player, reward, id);
        prize.Gift.Type = type;
        if (reason is not null) prize.Gift.Metadata = new Reason(reason) { Category = reason.Category };
        return prize;
    }

    sealed class Reason(GiftMetadata data) : GiftMetadataEnvelope
    {
        public GiftMetadata Data => data;
    }
}
