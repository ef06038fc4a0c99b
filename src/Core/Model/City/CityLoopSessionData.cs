using Definitions;

namespace Hollowmere.Models.City;

public sealed class CityLoopSessionData
{
    /// <summary>The numbers of the parcels that the player owns.</summary>
    public List<int> Parcels { get; set; } = [];

    public List<CityLoopShopOfferSessionData> ShopOffers { get; set; } = [];
    public List<CityLoopBuildingSessionData> Buildings { get; set; } = [];
    public DateTime UpgradeTaskNextReplaceAt { get; set; }
    public DateTime UpgradeTaskNextVideoReplaceAt { get; set; }
}

public sealed class CityLoopShopOfferSessionData
{
    public int OfferId { get; set; }
    public int BoughtCount { get; set; }
}

public sealed class CityLoopBuildingSessionData
{
    public int InstanceId { get; set; }
    public int DefinitionId { get; set; }

    /// <summary>-1 in the stash.</summary>
    public int ParcelNumber { get; set; } = CityLoopBuildingData.Stash;

    /// <summary>Degrees.</summary>
    public int Rotation { get; set; }

    public int Level { get; set; } = 1;
    public CityBuildingUpgradeTask? UpgradeTask { get; set; }
}

/// <summary>What the next level of a building costs.</summary>
public sealed class CityBuildingUpgradeTask
{
    public DateTime AvailableFrom { get; set; }
    public List<Article> RequiredArticles { get; set; } = [];

    /// <summary>Only shown: the population follows from the level.</summary>
    public Reward Reward { get; set; }

    public CityBuildingUpgradeTask Clone() => new() { AvailableFrom = AvailableFrom, RequiredArticles = [.. RequiredArticles], Reward = Reward };

    public int GetPopulationIncrement() =>
        Reward.FirstOrDefault(item => item is { Id: ItemCategory.Article, Value: Articles.Population }).Amount;
}
