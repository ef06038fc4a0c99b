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

    /// <summary>How often a train comes for a rank, and how long it is. The list begins with the leading team.</summary>
    [Wire]
    public sealed class RankFrequency
    {
        public int FrequencyInSeconds { get; set; } = 60;
        public int WagonCount { get; set; } = 3;
        internal float LastSpawn { get; set; }
    }

    [Wire] int _communityId;
    [Wire] ConvoyManagerBehaviour _convoyManager = null!;

    /// <summary>The routes of the trains. The player's team has the first one; if there are more teams than routes, they share them.</summary>
    [Wire] List<AIAssignmentBehaviour> _ways = [];
    [Wire] List<TeamAsset> _teamAssets = [];
    [Wire] List<RankFrequency> _rankFrequencies = [];

    float _activeTime;

    protected override void EveryFrame()
    {
        _activeTime += Clock.Delta;
        if (!UpdateState.LowPriorityPrimeUpdate) return;
        if (Context.GetModel<IEventModel>().GetByCommunityId(_communityId) is not { } data || !data.Activity.IsValid(Context.ServerTime))
            return;
        for (int rank = 0; rank < _rankFrequencies.Count; rank++)
        {
            var frequency = _rankFrequencies[rank];
            if (_activeTime > frequency.LastSpawn + frequency.FrequencyInSeconds && SpawnTrainForRank(data, rank))
                frequency.LastSpawn = _activeTime;
        }
    }

    /// <summary>Sends a train for the team with this rank. Returns false if that isn't possible now.</summary>
    bool SpawnTrainForRank(EventData data, int rank)
    {
        if (!_convoyManager.CanSpawnVehicle) return false;
        if (Context.GetModel<ILeaderboardModel>().Get(data.GetContestBoard(Context.ServerTime)) is not { } board) return false;
        var ranking = board.GetSortedProgresses().ToList();
        string? team = ranking.ElementAtOrDefault(rank)?.LeaderboardGroupId;
        if (_teamAssets.Find(one => $"{one.TeamId}" == team) is not { } assets) return false;
        var wagons = Enumerable.Repeat(assets.WagonAsset, _rankFrequencies[rank].WagonCount).ToList();
        string own = $"{Context.GetModel<ICommunityModel>().FindCommunity(_communityId)?.TeamId}";
        int place = ranking.Select(static row => row.LeaderboardGroupId)
            .OrderBy(id => id != own).ThenBy(static id => id, StringComparer.Ordinal).ToList().IndexOf(team);
        return _convoyManager.Spawn(new(_ways[place % _ways.Count], assets.LocomotiveAsset, wagons) { Cargo = CargoState.Visible });
    }
}
