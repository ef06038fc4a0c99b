namespace Hollowmere.Models.Guilds;

/// <summary>
/// Calculates a member's share of a guild job's reward, which equals their share of the goods. The job's card and the server use it.
/// </summary>
public static class GuildShare
{
    public static Reward Of(Reward whole, int delivered, int required) =>
        new(whole.MultiplyArticles(Math.Min(1, (decimal)delivered / Math.Max(1, required))).Where(item => item.Amount > 0));
}
