namespace Hollowmere.Models.Regions;

public interface IRegionModel : IReadOnlyModel
{
    /// <summary>The quest of a job location, new if need be; null when the location has none.</summary>
    RegionQuestData? GetQuest(int questId);

    /// <summary>Whether a building stands. At its site there is nothing to be done yet but the job that builds it.</summary>
    bool IsBuilt(int questId);

    int GetClaimableMilestoneCount(int regionId, DateTime gameTime);
    bool IsVisited(int regionId);

    /// <summary>The regular region at this place in the sequence.</summary>
    RegionDefinition? GetRegionByOrdering(int ordering);

    bool IsCompleted(int regionId, out float? progress);

    /// <summary>From 0 to 1; null for a region without quests.</summary>
    float? GetProgress(int regionId);

    /// <summary>Whether all quests that count are finished.</summary>
    bool IsProgressionFinished(int regionId);
}

public static class Regions
{
    /// <summary>The player's own station.</summary>
    public const int Station = 9999;
}

public static class RegionQuestConsts
{
    public const int LuckyWheel = 9999008;
    public const int Dock = 9999009;
    public const int LogisticsCenter = 9999011;
    public const int TrainDeconstruct = 9999016;
}
