namespace Hollowmere.World;

/// <summary>
/// Sends trains in the colours of the teams while these compete. The better a team's rank, the more often its trains come, and the longer
/// they are.
/// </summary>
public sealed class AutomobileEventCustomTrainsBehaviour : OrvelKestraBehavior<PresentationContext>
{
    [Wire]
    public sealed class TeamAsset
    {
        public int TeamId { get; set; }
        public string LocomotiveAsset { get; set; } = "";
        public string WagonAsset { get; set; } = "";
    }

    /// <summary>The places that a team's trains pass, from one end of their way to the other.</summary>
    [Wire]
    public sealed class TeamPathPoint
    {
        public List<AIAssignmentPointBehaviour> PathPoints { get; set; } = [];
    }

    /// <summary>How often a train comes for a rank, and how long it is. The list begins with the leading team.</summary>
    [Wire]
    public sealed class RankFrequency
    {
        public int FrequencyInSeconds { get; set; } = 60;
        public int WagonCount { get; set; } = 3;
        internal float LastSpawn { get; set; }
    }

    const string LogTag = "AutomobileEventCustomTrains";

    [Wire] int _communityId;

    /// <summary>
    /// The routes for the teams' trains. The player's team has the first one. If there are more teams than routes, some share a route.
    /// </summary>
    [Wire] public List<TeamPathPoint> TeamPathPoints { get; private set; } = [];
    [Wire] public List<TeamAsset> TeamAssets { get; private set; } = [];
    [Wire] public List<RankFrequency> RankFrequencies { get; private set; } = [];

    float _activeTime;

    CustomTrainsBehaviour CustomTrains => field ??= Get<CustomTrainsBehaviour>()!;

    /// <summary>Sends a train for each rank at once, for testers.</summary>
    public void DebugForceTrainSpawn()
    {
        if (Context.GetModel<IEventModel>().GetByCommunityId(_communityId) is not { } data) return;
        for (int rank = 0; rank < RankFrequencies.Count; rank++)
        {
            if (!SpawnTrainForRank(data, rank)) Log.Error($"Can not spawn train for rank {rank}", LogTag);
            RankFrequencies[rank].LastSpawn = _activeTime;
        }
    }

    protected override void EveryFrame()
    {
        _activeTime += Clock.Delta;
        if (!UpdateState.LowPriorityPrimeUpdate) return;
        if (Context.GetModel<IEventModel>().GetByCommunityId(_communityId) is not { } data || !data.Activity.IsValid(Context.ServerTime))
            return;
        for (int rank = 0; rank < RankFrequencies.Count; rank++)
        {
            var frequency = RankFrequencies[rank];
            bool isDue = _activeTime > frequency.LastSpawn + frequency.FrequencyInSeconds;
            if (isDue && !CustomTrains.HasTrains && SpawnTrainForRank(data, rank)) frequency.LastSpawn = _activeTime;
        }
    }

    /// <summary>
    /// Sends a train for the team with this rank. Returns false if no team has the rank, or if there is no train for the team.
    /// </summary>
    bool SpawnTrainForRank(EventData data, int rank)
    {
        if (Context.GetModel<ILeaderboardModel>().Get(data.GetContestBoard(Context.ServerTime)) is not { } board) return false;
        var ranking = board.GetSortedProgresses().ToList();
        string? team = ranking.ElementAtOrDefault(rank)?.LeaderboardGroupId;
        if (TeamAssets.Find(one => $"{one.TeamId}" == team) is not { } assets) return false;
        string own = $"{Context.GetModel<ICommunityModel>().FindCommunity(_communityId)?.TeamId}";
        int place = ranking.Select(static row => row.LeaderboardGroupId)
            .OrderBy(id => id != own).ThenBy(static id => id, StringComparer.Ordinal).ToList().IndexOf(team);
        CustomTrains.SpawnTrain(
            assets.LocomotiveAsset, [assets.WagonAsset], RankFrequencies[rank].WagonCount, hasCargo: true,
            TeamPathPoints[place % TeamPathPoints.Count].PathPoints);
        return true;
    }
}
