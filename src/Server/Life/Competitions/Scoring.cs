namespace Hollowmere.Server;

/// <summary>The points for the player's actions. Each kind of competition has a list of the actions that count.</summary>
sealed class Scoring(GameServer server)
{
    readonly ILookup<string, (string Action, int Points)> _lists = server.Content.Get<ScoreRow>()
        .Select(row => (row.Points, Entry: server.Definitions.Get<TaskListStaticDefinition>(row.Id)))
        .ToLookup(row => row.Entry.ListType, row => (row.Entry.Action, row.Points));

    /// <summary>Returns the name of the action "earning this article".</summary>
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
