namespace Hollowmere.Models.Regions;

/// <summary>The quests of the regions. The server counts their progress; this model claims each milestone when it is reached.</summary>
[Model("regions")]
public sealed partial class RegionModel : ModelBase<RegionsSessionData>, IRegionModel
{
    const string LogTag = "Region";

    readonly Dictionary<int, RegionDefinition> _regionsByOrdering = [];
    readonly Dictionary<int, RegionQuestData> _questsById = [];
    readonly HashSet<int> _visitedRegions = [];
    ILookup<int, int> _questIdsByRegion = null!;

    protected override void Init(RegionsSessionData? initialData)
    {
        foreach (var region in Context.Definitions.Get<RegionDefinition>() ?? [])
            if (region.ContentCategoryId == ContentCategory.Regular) _regionsByOrdering[region.Ordering] = region;
        _questIdsByRegion = (Context.Definitions.Get<RegionQuestDefinition>() ?? []).ToLookup(
            quest => quest.RegionId, quest => quest.JobLocationId);

        _visitedRegions.UnionWith(initialData?.VisitedRegions ?? []);
        foreach (var quest in initialData?.Quests ?? [])
            if (Hold(quest) is null) LogUnknown(quest.JobLocationId);
        RegisterEvent<GameModelContext.OnInitialized>(OnInitialized);
    }

    protected override void PostInit(RegionsSessionData? initialData) =>
        Context.Get<MapModel>().RegisterSpotContent(SpotCategory.Quest, ValidateMapSpot, ResolveMapSpot);

    /// <summary>Leaves out quests without progress: merely asking for a quest creates it, which must not change the export.</summary>
    public override RegionsSessionData Export() => new()
    {
        Quests =
        [
            .. _questsById.Values.Where(quest => quest.Progress != 0 || quest.Milestone != 0)
                .OrderBy(quest => quest.QuestId).Select(Export)
        ],
        VisitedRegions = [.. _visitedRegions.Order()],
    };

    public RegionQuestData? GetQuest(int questId) =>
        _questsById.GetValueOrDefault(questId) ?? Hold(new RegionQuestSessionData { JobLocationId = questId });

    public bool IsBuilt(int questId) => GetQuest(questId) is { Milestone: > 0 };

    public int GetClaimableMilestoneCount(int regionId, DateTime gameTime) =>
        QuestsOf(regionId).Sum(quest => quest.GetClaimableMilestoneCount());

    public bool IsVisited(int regionId) => _visitedRegions.Contains(regionId);
    public RegionDefinition? GetRegionByOrdering(int ordering) => _regionsByOrdering.GetValueOrDefault(ordering);

    public bool IsCompleted(int regionId, out float? progress)
    {
        progress = GetProgress(regionId);
        return progress >= 1;
    }

    public float? GetProgress(int regionId)
    {
        if (Context.Definitions.Find<RegionDefinition>(regionId) is not { } region) return null;
        if (region.HasMilestone && Context.GetReadOnly<IMilestoneModel>()?.ById(region.MilestoneId) is { } milestone)
            return milestone.Progress / 100f;

        var (total, weights, hasQuests) = (0f, 0, false);
        foreach (var quest in QuestsOf(regionId))
        {
            hasQuests = true;
            weights += quest.Definition.Weight;
            total += quest.Definition.Weight * quest.GetShare(byMilestones: region.ContentCategoryId == ContentCategory.Guild);
        }

        return hasQuests ? weights == 0 ? 0 : total / weights : null;
    }

    public bool IsProgressionFinished(int regionId)
    {
        var quests = QuestsOf(regionId).Where(quest => quest.Definition.Weight != 0).ToList();
        return quests.Count > 0 && quests.TrueForAll(quest => quest.IsFinished);
    }

    /// <summary>Puts an event's region into the sequence, if it has a map and its place is free.</summary>
    public void ReverseMapByOrdering(int regionId)
    {
        if (Context.Definitions.Find<RegionDefinition>(regionId) is { HasMap: true } region)
            _regionsByOrdering.TryAdd(region.Ordering, region);
    }

    public void VisitRegion(int regionId)
    {
        if (_visitedRegions.Add(regionId)) TriggerEventAsync(new RegionEvents.OnRegionVisited(regionId));
    }

    public void Remove(int jobLocationId) => _questsById.Remove(jobLocationId);

    IEnumerable<RegionQuestData> QuestsOf(int regionId) => _questIdsByRegion[regionId].Select(GetQuest).OfType<RegionQuestData>();

    RegionQuestData? Hold(RegionQuestSessionData quest)
    {
        if (Context.Definitions.Find<RegionQuestDefinition>(quest.JobLocationId) is { } definition)
            return _questsById[quest.JobLocationId] = new RegionQuestData(quest, definition);
        return null;
    }

    static RegionQuestSessionData Export(RegionQuestData quest) =>
        new() { JobLocationId = quest.QuestId, Milestone = quest.Milestone, Progress = quest.Progress };
}
