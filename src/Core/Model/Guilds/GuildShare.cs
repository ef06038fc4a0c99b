namespace Hollowmere.Models.Guilds;

/// <summary>Who delivers a part of a guild job's goods earns that part of its reward. The card promises what the server pays.</summary>
public static class GuildShare
{
    public static Reward Of(Reward whole, int delivered, int required) =>
        new(whole.MultiplyArticles(Math.Min(1, (decimal)delivered / Math.Max(1, required))).Where(item => item.Amount > 0));
}
