namespace Hollowmere.Server;

/// <summary>What the player's actions are worth, by the list of those that count.</summary>
sealed class Scoring(GameServer server)
{
    readonly ILookup<string, (string Action, int Points)> _lists = server.Content.Get<ScoreRow>()
        .Select(row => (row.Points, Entry: server.Definitions.Get<TaskListStaticDefinition>(row.Id)))
        .ToLookup(row => row.Entry.ListType, row => (row.Entry.Action, row.Points));

    /// <summary>The action of getting an article, for those that are counted.</summary>
    public static string Earning(int articleId) => $"earn {articleId}";

    public int Points(string? list, IReadOnlyDictionary<string, int> done) =>
        _lists[list ?? ""].Sum(entry => entry.Points * done.GetValueOrDefault(entry.Action));

    [Table("server_score")]
    sealed class ScoreRow
    {
        [Column("id")] public string Id { get; set; } = "";
        [Column("points")] public int Points { get; set; }
    }
}
