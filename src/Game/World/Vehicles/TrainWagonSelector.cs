namespace Hollowmere.World;

/// <summary>The wagons that a train pulls: those that suit what it carries or fetches, else a set of its own.</summary>
public static class TrainWagonSelector
{
    public const int MinWagonsCount = 3;
    public const int MaxWagonsCount = 5;

    /// <summary>Without a wish their number follows from the cargo.</summary>
    public static IReadOnlyList<string> SelectWagonAssets(
        TrainData trainData, Article cargo, PresentationContext context, int desiredWagonsCount = 0)
    {
        int cargoId = GetCargoId(trainData, cargo, context);
        int count = desiredWagonsCount < 1 ? CalculateWagonsCount(trainData, cargo) : desiredWagonsCount;
        var set = cargoId == 0 ? SelectSetWagonAssets(trainData, context) : [];
        if (set.Count == 0) set = [SelectWagonAsset(cargoId, context)];
        return [.. Enumerable.Range(0, Math.Max(count, set.Count)).Select(i => set[i % set.Count])];
    }

    public static IReadOnlyList<string> SelectSetWagonAssets(TrainData trainData, PresentationContext context) =>
    [
        .. (context.Definitions.Find<TrainSetDefinition>(trainData.DefinitionId)?.WagonIds ?? [])
            .Select(id => context.Definitions.Find<WagonDefinition>(id)?.AssetName ?? GlobalConstants.FallbackWagonAsset),
    ];

    /// <summary>Any of those that carry such cargo. Without one the train carries people.</summary>
    public static string SelectWagonAsset(int cargoId, PresentationContext context)
    {
        string? type = context.Definitions.Find<ArticleDefinition>(cargoId == 0 ? Articles.Gold : cargoId)?.WagonType;
        var fitting = (context.Definitions.Get<WagonDefinition>() ?? []).FindAll(wagon => wagon.Type == type);
        return fitting.Count == 0 ? GlobalConstants.FallbackWagonAsset : fitting[Rng.Range(0, fitting.Count)].AssetName;
    }

    public static int CalculateWagonsCount(TrainData trainData, Article cargo) =>
        cargo.IsEmpty() ? MinWagonsCount + trainData.InstanceId % 2 : Math.Clamp(cargo.Amount, MinWagonsCount, MaxWagonsCount);

    /// <summary>What it carries, or what it is on its way to fetch; 0 for a train that does neither.</summary>
    public static int GetCargoId(TrainData trainData, Article cargo, PresentationContext context)
    {
        if (!cargo.IsEmpty() || trainData.InstanceId < 1) return cargo.Id;
        var route = context.GetModel<ITrainModel>().GetRoute(trainData.InstanceId);
        return context.GetModel<ILocationModel>().GetTripTargetByRoute(route)?.ArticleId ?? 0;
    }
}
