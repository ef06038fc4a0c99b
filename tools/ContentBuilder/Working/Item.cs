namespace ContentBuilder.Working;

/// <summary>Something that is given or asked for: its kind (8 is an article), its row, how much of it, and its weight in a draw.</summary>
sealed record Item(int Id, int Value, int Amount, int Weight = 0)
{
    public const int Article = 8;

    public static Item Of(int article, int amount) => new(Article, article, amount);
}
