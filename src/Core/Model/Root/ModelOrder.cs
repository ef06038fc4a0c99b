using System.Collections.Concurrent;

namespace Hollowmere.Models;

/// <summary>
/// The order in which models are built and linked, so that it never depends on how reflection lists them.
/// A model that is not named here comes last, by its data name.
/// </summary>
public static class ModelOrder
{
    static readonly string[] DataNames =
    [
        "locations", "whistles", "warehouse", "vouchers", "unlocked_contents", "tutorial", "treasure_hunt", "traintrises",
        "trains", "tickets", "task_lists", "slot_lists", "ship_loop", "seasons", "reward_pool", "reminders", "regions",
        "rate_box", "railrush", "railbuilders", "questionnaire", "prestige", "player_feature", "placements", "offer_wall",
        "milestones", "message_board", "markets", "maps", "lucky_wheels", "logistics_tracks", "leaderboards", "jobs",
        "job_locations", "interstitial_ad", "player", "guild", "gifts", "game_features", "game", "factories", "events",
        "dispatcher", "destinations", "daily_reward", "contracts", "containers", "consumables", "competitions",
        "communities", "commodities", "city_loop", "shop", "chat", "calendars", "boosts", "bonus_coins", "ad_setting",
        "achievements", "ab_test",
    ];

    static readonly ConcurrentDictionary<Assembly, IReadOnlyList<Type>> Cache = new();

    /// <summary>Every concrete model class of the assembly, in building order.</summary>
    public static IReadOnlyList<Type> ModelsOf(Assembly assembly) => Cache.GetOrAdd(assembly, Find);

    static List<Type> Find(Assembly assembly) =>
    [
        .. ClassNames.TypesOf(assembly)
            .Where(type => type is { IsClass: true, IsAbstract: false } && type.IsAssignableTo(typeof(ModelBase)))
            .OrderBy(Position)
            .ThenBy(type => NameOf(type) ?? type.Name, StringComparer.Ordinal),
    ];

    static int Position(Type type)
    {
        var index = Array.IndexOf(DataNames, NameOf(type));
        return index < 0 ? int.MaxValue : index;
    }

    static string? NameOf(Type type) => type.GetCustomAttribute<ModelAttribute>()?.DataName;
}
