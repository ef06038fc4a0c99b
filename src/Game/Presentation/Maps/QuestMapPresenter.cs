namespace Hollowmere.Presentation;

/// <summary>Calculates the player's progress on the quest maps of the regions, and counts the rewards that wait there.</summary>
public sealed class QuestMapPresenter : ManagerBase
{
    const string LogTag = "QuestMap";

    readonly Dictionary<string, Dictionary<int, QuestSpotProgressData>> _mapProgresses = [];

    IRegionModel Regions => Context.GetModel<IRegionModel>();
    IMapModel Maps => Context.GetModel<IMapModel>();

    public override void Init()
    {
        ScheduleOnNextTick(RecalculateMaps);
        UpdateOn<PlayerEvents.OnPlayerLeveledUp>(RecalculateMaps);
        UpdateOn<MapEvents.OnSpotResolved>(RecalculateNotifications);
        RegisterEvent<RegionEvents.OnRegionProgressionUpdated>(OnRegionProgressionUpdated);
    }

    public static string EncodeClaimableSpotNotification(SpotData spot) =>
        $"{spot.Map.Definition.Id}{Notification.RegionProgressionClaimableSpotX}{spot.Id}";

    /// <summary>Returns the progress by spot id; null while the player has not reached the map.</summary>
    public IReadOnlyDictionary<int, QuestSpotProgressData>? GetMapProgress(string mapId) => _mapProgresses.GetValueOrDefault(mapId);

    void RecalculateMaps()
    {
        int level = Context.GetModel<IPlayerModel>().Level;
        foreach (var region in Context.Definitions.Get<RegionDefinition>(region => region.LevelFrom <= level) ?? [])
        {
            if (region.HasMap) RecalculateMap(region.MapId);
            if (region.HasMilestone && Context.HasFeature(Feature.RegionProgressionMap))
                Context.Milestones.RegisterMilestonePass(new(region.MilestoneId, 0));
        }
        RecalculateNotifications();
    }

    public void RecalculateMap(string mapId)
    {
        if (Maps.Get(mapId) is not { } map) return;
        var quests = map.Spots.Values.ToDictionary(static spot => spot.Id, ProgressOf);
        _mapProgresses[mapId] = quests.ToDictionary(
            static entry => entry.Key, entry => entry.Value with { AreInputsFinished = AreInputsFinished(entry.Key) });

        bool AreInputsFinished(int spotId) =>
            map.Spots[spotId].InputPins.All(input => quests[input.Id].IsFinished || Regions.GetQuest(input.Id) == null);
    }

    QuestSpotProgressData ProgressOf(SpotData spot)
    {
        var sum = default(QuestSpotProgressData);
        foreach (int id in (spot.Content as QuestSpotContent)?.JobLocationIds ?? [])
        {
            if (Regions.GetQuest(id) is { } quest) sum += quest;
            else Log.Warning($"No quest available for job location '{id}'.", LogTag);
        }
        return sum;
    }

    void RecalculateNotifications()
    {
        if (!Context.HasFeature(Feature.RegionProgressionMap)) return;
        int total = 0;
        foreach (var (mapId, spots) in _mapProgresses)
        {
            if (Maps.Get(mapId) is not { } map) continue;
            int waiting = spots.Count(entry => entry.Value.IsFinished && map[entry.Key] is { } spot && Announce(spot));
            Context.GameNotifications[Notification.RegionProgressionX + mapId] = waiting;
            total += waiting;
        }
        Context.GameNotifications[Notification.RegionProgression] = total;
    }

    /// <summary>Updates the badge of a finished spot, and returns whether a reward waits there.</summary>
    bool Announce(SpotData spot)
    {
        if (spot.Content is not QuestSpotContent content) return false;
        bool waits = !content.Reward.IsEmpty() && !spot.IsResolved;
        Context.GameNotifications[EncodeClaimableSpotNotification(spot)] = waits ? 1 : 0;
        return waits;
    }

    void OnRegionProgressionUpdated(RegionEvents.OnRegionProgressionUpdated e)
    {
        if (Context.Definitions.Find<RegionDefinition>(e.RegionId) is not { HasMap: true } region) return;
        RecalculateMap(region.MapId);
        ScheduleOnNextTick(RecalculateNotifications);
    }
}

public sealed partial class PresentationContext
{
    public QuestMapPresenter QuestMap => GetManager<QuestMapPresenter>()!;
}
