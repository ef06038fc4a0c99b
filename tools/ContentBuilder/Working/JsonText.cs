using System.Text.Json;

namespace ContentBuilder.Working;

/// <summary>Writes items as the JSON that the game reads.</summary>
static class JsonText
{
    public static string Reward(IEnumerable<Item> items) => JsonSerializer.Serialize(new { Items = items });

    public static string Articles(IEnumerable<Item> items) => $"[{string.Join(',', items.Select(Article))}]";

    public static string Article(Item item) => JsonSerializer.Serialize(new { Id = item.Value, item.Amount });

    public static string Requirements(IEnumerable<string[]> pairs) =>
        JsonSerializer.Serialize(pairs.Select(pair => new { Type = pair[0], Value = int.Parse(pair[^1]) }));
}
