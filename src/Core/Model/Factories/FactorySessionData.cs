namespace Hollowmere.Models.Factories;

public sealed class FactoriesSessionData
{
    public DateTime NextVideoSpeedUpAt { get; set; }
    public List<FactorySessionData> Factories { get; set; } = [];
}

public sealed class FactorySessionData
{
    public int DefinitionId { get; set; }
    public int SlotCount { get; set; }
    public List<ProductOrder>? ProductOrders { get; set; }

    public override string ToString() => $"factory={DefinitionId} slots={SlotCount}";
}

/// <summary>One order in a factory's queue.</summary>
public sealed class ProductOrder
{
    public ProductOrder() { }

    public ProductOrder(ProductLevelDefinition product, int level)
    {
        Product = product.Product;
        Level = level;
        CraftTime = TimeSpan.FromSeconds(product.CraftTime);
    }

    public Article Product { get; set; }

    /// <summary>The player's level when the order was placed. It determines how the product is made.</summary>
    public int Level { get; set; }

    public TimeSpan CraftTime { get; set; }

    /// <summary>Null while the order has no slot yet.</summary>
    public DateTime? FinishesAt { get; set; }

    [JsonIgnore]
    public bool IsStuck => FinishesAt is null;

    public bool IsFinished(DateTime time) => FinishesAt < time;
    public ProductOrder Clone() => (ProductOrder)MemberwiseClone();

    public override string ToString() =>
        string.Create(CultureInfo.InvariantCulture, $"Product id={Product.Id} craftTime={CraftTime} finishesAt={FinishesAt}");
}
