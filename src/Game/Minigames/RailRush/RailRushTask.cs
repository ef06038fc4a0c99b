namespace Hollowmere.Minigames;

public enum RailRushTaskState { Activating, Assignable, Expired, Assigned, Unloading, Claimable, Completed }

/// <summary>A kind of train.</summary>
public sealed class RailRushTaskDefinition : DataAsset
{
    [Wire] public int WagonCount { get; set; } = 3;
    [Wire] public int RewardAmount { get; set; }

    /// <summary>The id of the article that such a train carries; 0 for any of the articles in the settings.</summary>
    [Wire] public int ArticleId { get; set; }
    [Wire] public string LocomotiveAsset { get; set; } = "";
    [Wire] public bool IsVip { get; set; }

    /// <summary>The shortest and the longest time that such a train waits, in seconds.</summary>
    [Wire] public Vector2 WaitTime { get; set; }
    [Wire] public float UnloadTime { get; set; }
}

/// <summary>One train of a run: it comes, waits while its reward shrinks, is sent to a station, unloads and pays.</summary>
public sealed class RailRushTask(int id, RailRushTaskDefinition definition, int railId, int articleId, float waitTime, bool isInitialWave)
{
    public int Id => id;
    public RailRushTaskDefinition Definition => definition;
    public int RailId => railId;
    public int ArticleId => articleId;

    /// <summary>Whether the train stands on its rail from the beginning of the run.</summary>
    public bool IsInitialWave => isInitialWave;
    public float WaitTime { get; } = waitTime;
    public float ExpiresIn { get; set; } = waitTime;
    public RailRushTaskState State { get; set; }

    /// <summary>The station to which the train was sent, or 0.</summary>
    public int AssignedStationId { get; set; }
    public float UnloadTime { get; private set; }
    public float UnloadedIn { get; set; }

    public int UnloadedCount => UnloadTime <= 0
        ? definition.WagonCount
        : definition.WagonCount - Math.Clamp((int)MathF.Ceiling(UnloadedIn / UnloadTime * definition.WagonCount), 0, definition.WagonCount);

    public BoostCheckData CheckData() => new(articleId, AssignedStationId);
    public void SetUnloadDuration(float time) => UnloadTime = UnloadedIn = time;
    public int GetReward(RewardDecayLevel decayLevel) => (int)MathF.Ceiling(decayLevel.RewardPercentage * definition.RewardAmount);

    /// <summary>Returns what the train pays with the boosts that count for an article and a station.</summary>
    public int GetBoostedReward(RewardDecayLevel decayLevel, RailRushSession session, BoostCheckData checkData) =>
        (int)MathF.Ceiling(session.UpgradeManager.ApplyTo(RailRushBoostType.ExtraReward, GetReward(decayLevel), checkData));
}
