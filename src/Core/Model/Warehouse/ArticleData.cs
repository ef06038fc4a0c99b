namespace Hollowmere.Models.Warehouse;

/// <summary>The stock of one article. Sorting puts the largest stock first.</summary>
public sealed class ArticleData(ArticleDefinition definition, int amount) : IComparable<ArticleData>
{
    public int ArticleId => Definition.Id;
    public ArticleDefinition Definition { get; } = definition;
    public int Amount { get; internal set; } = amount;

    public int CompareTo(ArticleData? other)
    {
        if (other is null) return 1;
        var byAmount = other.Amount.CompareTo(Amount);
        return byAmount != 0 ? byAmount : ArticleId.CompareTo(other.ArticleId);
    }

    public override string ToString() => $"{Amount}x Article/{ArticleId}";
}
