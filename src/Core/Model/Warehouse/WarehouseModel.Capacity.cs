namespace Hollowmere.Models.Warehouse;

public sealed partial class WarehouseModel
{
    decimal _boostedCapacityMultiplier;

    /// <summary>The summed amount of everything that takes room; kept up to date with each change.</summary>
    public int Occupancy { get; private set; }

    public int Capacity => GetCapacity(LevelDefinition);

    public int GetCapacity(WarehouseLevelDefinition? level) =>
        (int)MathF.Ceiling((float)((level?.Capacity ?? 0) * _boostedCapacityMultiplier));

    public int GetRemainingCapacity(int articleId)
    {
        if (!Counts(Context.Definitions.Get<ArticleDefinition>(articleId))) return int.MaxValue;

        RefreshBoostedCapacity();
        return Math.Max(0, Capacity - Occupancy);
    }

    public bool IsFull() => Occupancy >= Capacity;
    public bool CanAdd(Article article) => GetRemainingCapacity(article.Id) >= article.Amount;
    public bool HasEnoughStorageForUnload(int articleId) => GetRemainingCapacity(articleId) > 0;

    public bool SimulateChanges(IEnumerable<Article>? toAdd, IEnumerable<Article>? toRemove)
    {
        RefreshBoostedCapacity();

        var (needed, anyTakesRoom) = (0, false);
        foreach (var article in toAdd ?? [])
        {
            if (!TakesRoom(Context.Definitions.Get<ArticleDefinition>(article.Id))) continue;
            anyTakesRoom = true;
            needed += article.Amount;
        }

        foreach (var article in toRemove ?? [])
            if (TakesRoom(Context.Definitions.Get<ArticleDefinition>(article.Id))) needed -= article.Amount;

        return !anyTakesRoom || needed <= Math.Max(0, Capacity - Occupancy);         // if nothing that is added takes room, it always fits
    }

    static bool TakesRoom(ArticleDefinition definition) => definition.Category != ArticleCategory.Special;

    public bool Keeps(int articleId) => IsOfActiveEvent(Context.Definitions.Get<ArticleDefinition>(articleId));

    bool IsOfActiveEvent(ArticleDefinition definition) => definition.EventId == 0 || _activeEvents.Contains(definition.EventId);

    bool Counts(ArticleDefinition definition) => TakesRoom(definition) && IsOfActiveEvent(definition);

    void RecalculateOccupancy() =>
        Occupancy = _articles.Values.Where(article => Counts(article.Definition)).Sum(article => article.Amount);

    void RefreshBoostedCapacity()
    {
        var multiplier = Context.GetReadOnly<IBoostModel>().GetMultiplier(BoostCategory.WarehouseCapacity, 0, Context.ServerTime);
        _boostedCapacityMultiplier = multiplier > 0 ? decimal.Round(multiplier, 2) : 1;
    }

    void OnBoostCategoryChanged(BoostEvents.OnBoostCategoryChanged data)
    {
        if (data.Category == BoostCategory.WarehouseCapacity) RefreshBoostedCapacity();
    }
}
