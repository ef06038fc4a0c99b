namespace Hollowmere.Models;

/// <summary>Sums articles by their id.</summary>
public sealed class ArticleGroup : IEnumerable<Article>
{
    readonly Dictionary<int, int> _amounts = [];

    public void Add(Article article) => _amounts[article.Id] = _amounts.GetValueOrDefault(article.Id) + article.Amount;

    public void Add(IEnumerable<Article> articles)
    {
        foreach (var article in articles)
            Add(article);
    }

    /// <summary>Rounds every sum up.</summary>
    public void Multiply(float value)
    {
        foreach (var (id, amount) in _amounts)
            _amounts[id] = (int)MathF.Ceiling(amount * value);
    }

    public void RemoveAll(int articleId) => _amounts.Remove(articleId);
    public Article[] ToArray() => [.. this];

    public IEnumerator<Article> GetEnumerator()
    {
        foreach (var (id, amount) in _amounts)
            yield return new Article(id, amount);
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
