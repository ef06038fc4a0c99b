namespace Hollowmere.Models.City;

public sealed class CityLoopSessionData
{
    public List<int>? Parcels { get; set; }
    public List<CityLoopShopOfferSessionData>? ShopOffers { get; set; }
    public List<CityLoopBuildingSessionData>? Buildings { get; set; }

    /// <summary>After this time an upgrade task can be replaced free of charge.</summary>
    public DateTime UpgradeTaskNextReplaceAt { get; set; }

    /// <summary>From this time on an upgrade task can be replaced for a video.</summary>
    public DateTime UpgradeTaskNextVideoReplaceAt { get; set; }
}

public sealed class CityLoopShopOfferSessionData
{
    public int OfferId { get; set; }
    public int BoughtCount { get; set; }
}

public sealed class CityLoopBuildingSessionData
{
    public const int Stash = -1;

    public int InstanceId { get; set; }
    public int DefinitionId { get; set; }
    public int ParcelNumber { get; set; } = Stash;

    /// <summary>In degrees.</summary>
    public int Rotation { get; set; }

    public int Level { get; set; } = 1;
    public CityBuildingUpgradeTask? UpgradeTask { get; set; }
}

/// <summary>The price and the reward of a building's next level.</summary>
public sealed class CityBuildingUpgradeTask
{
    public DateTime AvailableFrom { get; set; }
    public List<Article> RequiredArticles { get; set; } = [];

    /// <summary>What the player is shown as the reward. The population in it is not paid out, because it follows from the level.</summary>
    public Reward Reward { get; set; }

    public CityBuildingUpgradeTask Clone() =>
        new() { AvailableFrom = AvailableFrom, RequiredArticles = [.. RequiredArticles], Reward = Reward };

    /// <summary>Returns the part of the reward that is paid out.</summary>
    public Reward GetPayment() =>
        new(Reward.Where(item => item is { Id: ItemCategory.Article, Value: not Articles.Population }));

    public int GetPopulationIncrement() =>
        Reward.FirstOrDefault(item => item is { Id: ItemCategory.Article, Value: Articles.Population }).Amount;
}
