/*
 * Describes what the player can buy for the city: buildings in a region's shop and parcels of
 * land. Both definitions keep their price as two raw strings, which are turned into articles on
 * first use. CityLoopShopOfferData joins an offer with its building and the player's purchase
 * count, and the model uses it to decide what the shop still shows.
 */
using Definitions;
using SQLite;

namespace Hollowmere.Models.City;

/// <summary>A building that a region's shop sells.</summary>
[Table("city_loop_building_shop")]
public sealed class CityLoopBuildingOfferDefinition : DefinitionBase, ISingleKeyDefinition
{
    [PrimaryKey, Column("offer_id")] public int Id { get; init; }
    [Column("building_id")] public int BuildingId { get; init; }
    [Column("region")] public int Region { get; init; }
    [Column("level_from")] public int LevelFrom { get; init; }

    /// <summary>How often it can be bought.</summary>
    [Column("availability_count")] public int AvailabilityCount { get; init; }

    [Column("initial_level")] public int InitialLevel { get; init; }
    [Column("price_article_ids")] public string PriceArticleIdsRaw { get; init; } = "";
    [Column("price_article_amounts")] public string PriceArticleAmountsRaw { get; init; } = "";

    public int Key => Id;
    /// <summary>
    /// Parsed once and then kept in the backing field, so later reads return the same list. Ids and
    /// amounts are separate lists split at ';', such as "3;8" and "100;5".
    /// </summary>
    public IReadOnlyList<Article> PriceArticles => field ??= DefinitionUtils.ParseArticles(
        DefinitionUtils.ParseInts(PriceArticleIdsRaw, ';'), DefinitionUtils.ParseInts(PriceArticleAmountsRaw, ';'));
}

/// <summary>A piece of building land. It comes up for sale with its wave.</summary>
[Table("city_loop_parcel")]
public sealed class CityLoopParcelDefinition : DefinitionBase, ISingleKeyDefinition
{
    /// <summary>
    /// The numbers carry an order: the model takes the highest owned number plus one as the next
    /// parcel, so gaps or renumbering change how waves advance.
    /// </summary>
    [PrimaryKey, Column("parcel_number")] public int Id { get; init; }
    [Column("wave")] public int Wave { get; init; }
    [Column("price_article_ids")] public string PriceArticleIdsRaw { get; init; } = "";
    [Column("price_article_amounts")] public string PriceArticleAmountsRaw { get; init; } = "";
    [Column("level_from")] public int LevelFrom { get; init; }

    /// <summary>The wave begins when the player owns this many.</summary>
    [Column("required_parcels_count")] public int RequiredParcelsCount { get; init; }

    public int Key => Id;
    public IReadOnlyList<Article> Price => field ??= DefinitionUtils.ParseArticles(
        DefinitionUtils.ParseInts(PriceArticleIdsRaw, ';'), DefinitionUtils.ParseInts(PriceArticleAmountsRaw, ';'));

    public override string ToString() => $"id={Id} wave={Wave} level_from={LevelFrom}";
}

/// <summary>How often the player has bought an offer.</summary>
public sealed class CityLoopShopOfferData(CityLoopBuildingOfferDefinition offer, CityLoopBuildingDefinition building, int boughtCount)
{
    public CityLoopBuildingOfferDefinition OfferDefinition { get; } = offer;
    public CityLoopBuildingDefinition BuildingDefinition { get; } = building;
    public int OfferId => OfferDefinition.Id;
    /// <summary>
    /// Changed only by IncrementBoughtCount, and starts with the saved count.
    /// </summary>
    public int BoughtCount { get; private set; } = boughtCount;
    public int Region => OfferDefinition.Region;
    public int UnlockLevel => OfferDefinition.LevelFrom;
    public IReadOnlyList<Article> Price => OfferDefinition.PriceArticles;
    /// <summary>
    /// With 3 allowed and 1 bought, 2 remain. At 0 the model stops listing the offer for its
    /// region.
    /// </summary>
    public int AvailableCount => OfferDefinition.AvailabilityCount - BoughtCount;
    public int InitialBuildingLevel => OfferDefinition.InitialLevel;

    /// <summary>
    /// Raises no event and checks no limit. CityLoopModel.IncrementBoughtCount calls it and then
    /// announces the purchase.
    /// </summary>
    public void IncrementBoughtCount() => BoughtCount++;
}
