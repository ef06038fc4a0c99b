namespace Hollowmere.Ui;

/// <summary>Shows the rewards for the commodities that a hunt has delivered at a spot, one after the other.</summary>
/// <param name="onFinished">Called after the last one.</param>
public sealed class CommodityRewardsQueue(PresentationContext context, Action onFinished)
{
    readonly Queue<Entry> _rewards = [];
    string _descriptionLocaKey = "ORI040";

    public int Count => _rewards.Count;

    /// <summary>Replaces the text about a delivery; an empty key keeps the usual one.</summary>
    public void SetDescription(string descriptionLocaKey)
    {
        if (descriptionLocaKey != "") _descriptionLocaKey = descriptionLocaKey;
    }

    public void Add(int treasureHuntId, SpotData spot, CommodityDefinition commodity) =>
        _rewards.Enqueue(new(treasureHuntId, spot, commodity));

    public void ShowNextReward()
    {
        if (_rewards.TryDequeue(out var next))
            context.Popups.Open(new SpotRewardParameters(
                next.TreasureHuntId, next.Spot, next.Definition, _descriptionLocaKey, ShowNextReward));
        else onFinished();
    }

    readonly record struct Entry(int TreasureHuntId, SpotData Spot, CommodityDefinition Definition);
}
