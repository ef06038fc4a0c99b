namespace Hollowmere.Models.Regions;

/// <summary>A spot of a region's quest map: its quests, and what the player gets when they are done.</summary>
[SpotContent(SpotCategory.Quest)]
public sealed class QuestSpotContent : SpotContent
{
    public List<int> JobLocationIds { get; set; } = [];
    public Reward Reward { get; set; }

    /// <summary>Returns when the first of the spot's job locations opens; null if none of them has an opening date.</summary>
    public DateTime? GetAvailableFrom(IGameModelContext context)
    {
        var times = JobLocationIds
            .Select(id => context.Definitions.Get<JobLocationDefinition>(id).AvailableFrom)
            .Where(time => time != DateTime.MinValue)
            .ToList();
        return times.Count > 0 ? times.Min() : null;
    }

    /// <param name="spot">The spot with this content.</param>
    /// <param name="areInputsUnlocked">Whether the spots that lead here are done.</param>
    /// <param name="availableFrom">The result of <see cref="GetAvailableFrom"/>.</param>
    public bool IsUnlocked(SpotData spot, IGameModelContext context, bool areInputsUnlocked, out DateTime? availableFrom)
    {
        availableFrom = GetAvailableFrom(context);
        return areInputsUnlocked
            && (availableFrom ?? DateTime.MinValue) <= context.ServerTime
            && context.GetReadOnly<IPlayerModel>().Level >= spot.Definition.LevelFrom;
    }
}
