namespace Hollowmere.World;

/// <summary>
/// Selects the wagons of a train: its own set if this can carry the train's cargo, or what the train is on its way to fetch; otherwise
/// other wagons that can.
/// </summary>
public static class TrainWagonSelector
{
    public const int MinWagonsCount = 3;
    public const int MaxWagonsCount = 5;

    /// <summary>Returns the assets of a train's wagons. If no number is given, it follows from the cargo.</summary>
    public static IReadOnlyList<string> SelectWagonAssets(
        TrainData trainData, Article cargo, PresentationContext context, int desiredWagonsCount = 0)
    {
        int cargoId = GetCargoId(trainData, cargo, context);
        int count = desiredWagonsCount < 1 ? CalculateWagonsCount(trainData, cargo) : desiredWagonsCount;
        var set = SuitsOwnSet(cargoId, trainData, context) ? SelectSetWagonAssets(trainData, context) : [];
        if (set.Count == 0) set = [SelectWagonAsset(cargoId, context)];
        return [.. Enumerable.Range(0, Math.Max(count, set.Count)).Select(i => set[i % set.Count])];
    }

    public static IReadOnlyList<string> SelectSetWagonAssets(TrainData trainData, PresentationContext context) =>
        [.. GetOwnSet(trainData, context).Select(id => GetWagonAsset(id, context))];

    public static string GetWagonAsset(int wagonId, PresentationContext context) =>
        context.Definitions.Find<WagonDefinition>(wagonId)?.AssetName ?? GlobalConstants.FallbackWagonAsset;

    /// <summary>Returns a random wagon for this cargo; for 0, one that carries people.</summary>
    public static string SelectWagonAsset(int cargoId, PresentationContext context)
    {
        string? type = GetWagonType(cargoId == 0 ? Articles.Gold : cargoId, context);
        var fitting = (context.Definitions.Get<WagonDefinition>() ?? []).FindAll(wagon => wagon.Type == type);
        return fitting.Count == 0 ? GlobalConstants.FallbackWagonAsset : fitting[Rng.Range(0, fitting.Count)].AssetName;
    }

    public static int CalculateWagonsCount(TrainData trainData, Article cargo) =>
        cargo.IsEmpty() ? MinWagonsCount + trainData.InstanceId % 2 : Math.Clamp(cargo.Amount, MinWagonsCount, MaxWagonsCount);

    /// <summary>Returns the article that the train carries or is on its way to fetch; 0 if it does neither.</summary>
    public static int GetCargoId(TrainData trainData, Article cargo, PresentationContext context)
    {
        if (!cargo.IsEmpty() || trainData.InstanceId < 1) return cargo.Id;
        var route = context.GetModel<ITrainModel>().GetRoute(trainData.InstanceId);
        return context.GetModel<ILocationModel>().GetTripTargetByRoute(route)?.ArticleId ?? 0;
    }

    static bool SuitsOwnSet(int cargoId, TrainData trainData, PresentationContext context) => cargoId == 0
        || GetOwnSet(trainData, context).All(id => context.Definitions.Find<WagonDefinition>(id)?.Type == GetWagonType(cargoId, context));

    static IReadOnlyList<int> GetOwnSet(TrainData trainData, PresentationContext context) =>
        context.Definitions.Find<TrainSetDefinition>(trainData.DefinitionId)?.WagonIds ?? [];

    static string? GetWagonType(int cargoId, PresentationContext context) =>
        context.Definitions.Find<ArticleDefinition>(cargoId)?.WagonType;
}
