namespace Hollowmere.Models;

/// <summary>Groups of articles that share a rule.</summary>
public static class ArticlesHelper
{
    /// <summary>The first id of the fake currencies. The shop accepts prices in them without checking the warehouse.</summary>
    public const int FakeCurrencyStart = 900;
    public const int FakeCurrencyEnd = 999;

    const int CityCurrencyStart = 50;
    const int CityCurrencyEnd = 58;

    public static readonly IReadOnlyList<int> TrainPartIds =
    [
        Articles.GuildTrainPart, Articles.CommonTrainPart, Articles.RareTrainPart, Articles.EpicTrainPart, Articles.LegendaryTrainPart,
    ];

    /// <summary>The shop scales rewards of these by the player's region.</summary>
    public static readonly IReadOnlyList<int> ScaledTrainPartIds =
    [
        Articles.CommonTrainPart, Articles.RareTrainPart, Articles.EpicTrainPart, Articles.LegendaryTrainPart,
    ];

    public static readonly IReadOnlyList<int> TrainIds =
        [Articles.CommonTrain, Articles.RareTrain, Articles.EpicTrain, Articles.LegendaryTrain];

    public static readonly IReadOnlyList<int> CityRevertPlansIds =
        [Articles.LegacyBlueCityPlans, Articles.LegacyYellowCityPlans, Articles.LegacyRedCityPlans];

    public static readonly IReadOnlyList<int> RewardPassCurrencyIds = [Articles.EventPoint, Articles.MiniEventPoint];

    public static bool IsTrainPart(int id) => TrainPartIds.Contains(id);
    public static bool IsScaledTrainPart(int id) => ScaledTrainPartIds.Contains(id);

    public static bool IsTrain(int id) => TrainIds.Contains(id);
    public static bool IsCityPlan(int id) => CityRevertPlansIds.Contains(id);

    public static bool IsRewardPassCurrency(int id) => RewardPassCurrencyIds.Contains(id);
    public static bool IsCityCurrency(int id) => id is >= CityCurrencyStart and <= CityCurrencyEnd;

    public static bool IsFakeCurrency(int id) => id is >= FakeCurrencyStart and <= FakeCurrencyEnd;

    /// <summary>The rarity of a train part, from 1 (common).</summary>
    public static int GetRarity(int articleId) => articleId switch
    {
        Articles.RareTrainPart => 2,
        Articles.EpicTrainPart => 3,
        Articles.LegendaryTrainPart => 4,
        _ => 1,
    };

    /// <summary>The train part of a rarity.</summary>
    public static int GetParts(int rarityId) => rarityId switch
    {
        2 => Articles.RareTrainPart,
        3 => Articles.EpicTrainPart,
        4 => Articles.LegendaryTrainPart,
        _ => Articles.CommonTrainPart,
    };

    /// <summary>Returns the key of the text that tells the player that they don't have enough of the article.</summary>
    public static string GetMissingLocaKey(int articleId) => articleId switch
    {
        Articles.Gems => "GUI037",
        Articles.Gold or Articles.GuildCoin => "GUI168",
        Articles.Keys => "GUI178",
        Articles.GuildBucks => "GUI1211",
        _ => "GUI051",
    };
}
