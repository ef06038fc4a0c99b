namespace Hollowmere.Models.Regions;

/// <summary>A spot of a region's quest map: its quests, and what the player gets when they are done.</summary>
[SpotContent(SpotCategory.Quest)]
public sealed class QuestSpotContent : SpotContent
{
    public List<int> JobLocationIds { get; set; } = [];
    public Reward Reward { get; set; }

    /// <summary>When the first of its job locations opens; null when all are open already.</summary>
    public DateTime? GetAvailableFrom(IGameModelContext context)
    {
        var times = JobLocationIds
            .Select(id => context.Definitions.Get<JobLocationDefinition>(id).AvailableFrom)
            .Where(time => time != DateTime.MinValue)
            .ToList();
        return times.Count > 0 ? times.Min() : null;
    }

    /// <param name="spot">The spot that holds this.</param>
    /// <param name="context">The player's models.</param>
    /// <param name="areInputsUnlocked">Whether the spots that lead here are done.</param>
    /// <param name="availableFrom">As <see cref="GetAvailableFrom"/> tells.</param>
    public bool IsUnlocked(SpotData spot, IGameModelContext context, bool areInputsUnlocked, out DateTime? availableFrom)
    {
        availableFrom = GetAvailableFrom(context);
        return areInputsUnlocked
            && (availableFrom ?? DateTime.MinValue) <= context.ServerTime
            && context.GetReadOnly<IPlayerModel>().Level >= spot.Definition.LevelFrom;
    }
}
