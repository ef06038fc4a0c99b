namespace Hollowmere.Models.Regions;

public interface IRegionModel : IReadOnlyModel
{
    /// <summary>Returns the quest of a job location, and creates it if necessary; null if the location has none.</summary>
    RegionQuestData? GetQuest(int questId);

    /// <summary>Whether a building has been built. Until then, all that can be done at its site is the job that builds it.</summary>
    bool IsBuilt(int questId);

    int GetClaimableMilestoneCount(int regionId, DateTime gameTime);
    bool IsVisited(int regionId);

    /// <summary>Returns the regular region at this position in the sequence of regions.</summary>
    RegionDefinition? GetRegionByOrdering(int ordering);

    bool IsCompleted(int regionId, out float? progress);

    /// <summary>Returns the region's progress from 0 to 1; null for a region without quests.</summary>
    float? GetProgress(int regionId);

    /// <summary>Whether all quests that count towards the region's progress are finished.</summary>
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
    public const int IdeaCentre = 9999010;
    public const int LogisticsCenter = 9999011;
    public const int TrainDeconstruct = 9999016;
}
