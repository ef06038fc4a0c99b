namespace Definitions;

/// <summary>The game's definitions, with the lookups that need more than a key.</summary>
public sealed class GameDefinitions(string version, string databasePath) : SQLiteDefinitions(version, databasePath)
{
    ILookup<(string?, string?), GameSettingDefinition>? _settings;
    ILookup<(int, int, int), TrainUpgradeDefinition>? _trainUpgrades;
    List<PlayerStationRailUnlock>? _railUnlocks;

    public override void Init() { }

    internal GameSettingDefinition? FindSetting(string module, string key) =>
        (_settings ??= (Get<GameSettingDefinition>() ?? []).ToLookup(setting => (setting.Module, setting.Key)))[(module, key)]
            .FirstOrDefault();

    /// <summary>Reads the table only once, since the power and the price of every train in a list depend on it.</summary>
    internal IEnumerable<TrainUpgradeDefinition> FindTrainUpgrades(int rarity, int region, int category) =>
        (_trainUpgrades ??= (Get<TrainUpgradeDefinition>() ?? [])
            .ToLookup(step => (step.Rarity, step.Region, step.ContentCategory)))[(rarity, region, category)];

    public List<OfferTemporaryDispatcherDefinition>? GetOfferTemporaryDispatcherDefinitions(int dispatcherId) =>
        Ask(() => Connection.Table<OfferTemporaryDispatcherDefinition>()
            .Where(offer => offer.DispatcherId == dispatcherId).OrderBy(offer => offer.Ordering).ToList());

    public PlayerStationRailUnlock GetPlayerStationUnlockedRailsPerLevel(int level)
    {
        var rows = RailUnlocks();
        return rows.FindLast(row => row.Level <= level) ?? rows.Last();
    }

    public int GetPlayerStationUnlockedRailsCount(int level) => RailUnlocks().FindLast(row => row.Level <= level)?.RailsCount ?? 1;

    public int GetPlayerStationRailUnlockLevelByRailIndex(int railIndex) =>
        RailUnlocks().FindLast(row => row.RailsCount <= railIndex + 1)?.Level ?? 1;

    /// <summary>Reads the table only once, since an arriving train looks it up for every platform.</summary>
    List<PlayerStationRailUnlock> RailUnlocks() => _railUnlocks ??= Get<PlayerStationRailUnlock>() ?? [];
}
