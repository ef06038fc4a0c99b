namespace Hollowmere.Models;

/// <summary>
/// An amount of one article. Every currency, material, cargo and price is expressed in articles. The amount of a change may be negative.
/// </summary>
[MappedData]
public readonly record struct Article(int Id, int Amount)
{
    public static readonly Article Empty;

    public Article WithAmount(int amount) => new(Id, amount);
    public bool IsEmpty() => Amount == 0;

    public bool IsValid() => Id > 0;
    public override string ToString() => $"{Amount}x Article/{Id}";

    public static Article operator +(Article a, Article b) => a.Id == b.Id
        ? new(a.Id, a.Amount + b.Amount)
        : throw new InvalidOperationException("You can't add ArticleVO with different Article Id");

    public static Article operator *(Article a, Article b) => a.Id == b.Id
        ? new(a.Id, a.Amount * b.Amount)
        : throw new InvalidOperationException("You can't multiply ArticleVO with different Article Id");

    public static Article operator *(Article article, int multiplier) => new(article.Id, article.Amount * multiplier);
}
