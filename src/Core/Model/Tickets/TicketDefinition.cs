namespace Hollowmere.Models.Tickets;

[Table("ticket")]
public sealed class TicketDefinition : DefinitionBase, IStringKeyDefinition
{
    ArticleDefinition? _article;

    [PrimaryKey, Column("category")] public string Category { get; init; } = "";
    [Column("level_from")] public int LevelFrom { get; init; }

    /// <summary>The article that stands for this ticket in rewards, prices and the warehouse.</summary>
    [Column("article_id")] public int ArticleId { get; init; }

    [Column("initial_count")] public int InitialCount { get; init; }

    /// <summary>The number of tickets at which no more free ones come, without boosts.</summary>
    [Column("max_tickets")] public int MaxCount { get; init; }

    [Column("generates_in")] public int GeneratesInSeconds { get; init; }

    public string Key => Category;
    public TimeSpan GeneratesIn => TimeSpan.FromSeconds(GeneratesInSeconds);
    public ArticleDefinition Article => _article ??= Definitions.Get<ArticleDefinition>(ArticleId);
}
