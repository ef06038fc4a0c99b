namespace Hollowmere.Models;

public static class RewardExtensions
{
    /// <summary>Categories that no player receives directly.</summary>
    static readonly ItemCategory[] VirtualCategories = [ItemCategory.GuildReward];

    /// <summary>Parses a reward from a column; an empty text gives an empty reward.</summary>
    public static Reward ParseReward(this IJsonParser parser, string? json) =>
        string.IsNullOrEmpty(json) ? Reward.Empty : parser.DeserializeObject<Reward>(json);

    /// <summary>Applies the running boosts to the articles and rounds up.</summary>
    public static Reward Boost(
        this Reward reward, IGameModelContext context) => Reward.Convert(reward, item => item.Id == ItemCategory.Article
        ? new Item(item, (item.Amount * ArticleUtils.GetMultiplier(context, item.Value)).CeilToInt(), item.Weight)
        : item);

    public static void GetArticleIds(this Reward reward, HashSet<int> ids) => RewardUtils.Get(reward, ItemCategory.Article, ids);

    public static int GetGold(this Reward reward) =>
        reward.Where(static item => item is { Id: ItemCategory.Article, Value: Articles.Gold }).Sum(static item => item.Amount);

    public static Reward FilterVirtual(this Reward reward) => new(reward.Where(item => !VirtualCategories.Contains(item.Id)));

    public static Reward ClampXp(this Reward reward, int maxXp) => Reward.Convert(reward, item =>
        item is { Id: ItemCategory.Article, Value: Articles.Xp } ? item.WithAmount(Math.Min(item.Amount, maxXp)) : item);

    public static void Merge(this IEnumerable<Reward> rewards, out Reward merged) => merged = new Reward([.. rewards]);

    /// <summary>Combines equal items into one, whatever their category.</summary>
    public static void MergeItems(this Reward reward, out Reward merged) => merged = Sum(reward);

    /// <summary>Combines the equal items of all rewards into one.</summary>
    public static void DeepMerge(this IEnumerable<Reward> rewards, out Reward merged) => merged = Sum(rewards.SelectMany(reward => reward));

    static Reward Sum(IEnumerable<Item> items)
    {
        var amounts = new Dictionary<(ItemCategory Category, int Value), int>();
        foreach (var item in items)
            amounts[(item.Id, item.Value)] = amounts.GetValueOrDefault((item.Id, item.Value)) + item.Amount;
        return new Reward(amounts.Select(entry => new Item(entry.Key.Category, entry.Key.Value, entry.Value, 0)));
    }
}
