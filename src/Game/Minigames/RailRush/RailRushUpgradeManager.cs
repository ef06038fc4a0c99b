namespace Hollowmere.Minigames;

/// <summary>The upgrades from which the player may choose one. The id of the station is 0 if no station is left to unlock.</summary>
public sealed record RailRushUpgradeOffer(List<BoostChoiceData> BoostChoices, int UnlockStationId);

/// <summary>The boosts of a run, and the choice of a new one after every few trains.</summary>
public sealed class RailRushUpgradeManager(RailRushSession session)
{
    /// <summary>Adds a boost. If it is active already, it lasts longer instead.</summary>
    public void Add(RailRushBoostDefinition definition, int level, int stationId)
    {
        if (session.Boosts.Find(boost => boost.Definition.BoostId == definition.BoostId && boost.StationId == stationId) is { } active)
        {
            active.UsagesLeft += definition.Get(level).Usages;
            return;
        }
        session.Boosts.Add(new(definition, level, stationId));
        session.Events.TriggerAsync(new RailRushEvents.OnBoostTypeChanged(definition.Type));
    }

    /// <summary>Applies all matching boosts to a value: first those that add to it, then those that multiply it.</summary>
    public float ApplyTo(RailRushBoostType type, float value, BoostCheckData checkData)
    {
        float factor = 1;
        foreach (var boost in session.Boosts)
        {
            if (!boost.IsFor(type, checkData)) continue;
            if (boost.Definition.Operation == Operation.Addition) value += boost.Value;
            else factor *= boost.Value;
        }
        return value * factor;
    }

    public void Use(RailRushBoostType type, BoostCheckData checkData)
    {
        foreach (var boost in session.Boosts.FindAll(boost => boost.IsFor(type, checkData)))
        {
            if (boost.Definition.UsageType == RailRushBoostUsageType.Uses && --boost.UsagesLeft <= 0) Remove(boost);
        }
    }

    public void Tick(float deltaTime)
    {
        for (int i = session.Boosts.Count - 1; i >= 0; i--)
        {
            var boost = session.Boosts[i];
            if (boost.Definition.UsageType == RailRushBoostUsageType.Time && (boost.UsagesLeft -= deltaTime) < 0) Remove(boost);
        }
    }

    /// <summary>Whether enough trains have been collected for the next upgrade.</summary>
    public bool IsDue => session is { TrainsLeft: > 0, HasUpgradesLeft: true }
        && session.CurrentUpgradeProgress() >= session.StageSettings.RequiredTasksForUpgrade;

    /// <summary>
    /// Returns the next upgrades to choose from, or null if none is due. If there is no boost left to choose, the upgrade counts as
    /// claimed, and the player is not asked.
    /// </summary>
    public RailRushUpgradeOffer? DrawOffer()
    {
        var stage = session.StageSettings;
        if (!IsDue) return null;
        var left = stage.Boosts.FindAll(offered => !session.Boosts.Exists(active => active.Definition.BoostId == offered.BoostId));
        if (left.Count == 0)
        {
            ClaimUpgrade();
            return null;
        }
        int locked = session.Stations.Find(static station => !station.IsUnlocked)?.Id ?? 0;
        return new(DrawChoices(left, stage.UpgradeChoiceCount - Math.Sign(locked)), locked);
    }

    public void OnBoostChoiceSelected(BoostChoiceData choice)
    {
        Add(choice.Definition, choice.Level, stationId: 0);
        ClaimUpgrade();
    }

    public void OnStationUnlockSelected(int stationId)
    {
        session.StationManager.Unlock(stationId);
        ClaimUpgrade();
    }

    static List<BoostChoiceData> DrawChoices(List<RailRushBoostDefinition> left, int count)
    {
        var choices = new List<BoostChoiceData>();
        while (choices.Count < count && left.Count > 0)
        {
            var definition = left[Rng.Range(0, left.Count)];
            left.Remove(definition);
            choices.Add(new(definition, Rng.Range(1, definition.MaxLevel)));
        }
        return choices;
    }

    void ClaimUpgrade()
    {
        session.ClaimedUpgradeCount++;
        session.Events.TriggerAsync(new RailRushEvents.OnUpgradeSelected());
    }

    void Remove(RailRushBoost boost)
    {
        session.Boosts.Remove(boost);
        session.Events.TriggerAsync(new RailRushEvents.OnBoostTypeChanged(boost.Definition.Type));
    }
}
