namespace Hollowmere.Models.Trains;

/// <summary>The step that brings a train to a level: one row for each region, rarity and reference category.</summary>
[Table("train_upgrade")]
public sealed class TrainUpgradeDefinition : DefinitionBase
{
    [Column("level")] public int Level { get; init; }
    [Column("region")] public int Region { get; init; }
    [Column("train_rarity")] public int Rarity { get; init; }
    [Column("content_category")] public int ContentCategory { get; init; }
    [Column("train_parts")] public string TrainPartsRaw { get; init; } = "";
    [Column("gold")] public int GoldRaw { get; init; }

    /// <summary>Replaces the parts and the gold if it is set.</summary>
    [Column("price")] public string PriceRaw { get; init; } = "";

    public IReadOnlyList<Article> Price => field ??= PriceRaw.Length == 0
        ? PartsAndGold()
        : Parser.DeserializeObject<List<Article>>(PriceRaw)!;

    List<Article> PartsAndGold()
    {
        var price = new List<Article>();
        int[] parts = DefinitionUtils.ParseInts(TrainPartsRaw, ';');
        for (int i = 0; i < parts.Length; i++)
            if (parts[i] > 0) price.Add(new Article(Articles.CommonTrainPart + i, parts[i]));
        if (GoldRaw > 0) price.Add(new Article(Articles.Gold, GoldRaw));
        return price;
    }
}
