namespace Hollowmere.Ui;

public enum LoadPlace
{
    /// <summary>A train that is bringing goods for the warehouse, or has brought them.</summary>
    Train,

    /// <summary>A track of the logistics centre.</summary>
    Track,
    Factory,
}

/// <summary>Some of an article that isn't in the warehouse yet.</summary>
/// <param name="ReadyAt">When it can be collected; DateTime.MaxValue for an order that waits until its factory has room.</param>
public readonly record struct Load(LoadPlace Place, int Amount, DateTime ReadyAt);

/// <summary>The account of an article: how much is needed, how much is in the warehouse, and what can be collected now or later.</summary>
public sealed class Supply(Article needed, int stored, DateTime now, IEnumerable<Load> loads)
{
    readonly List<Load> _loads = [.. loads.OrderBy(static load => load.ReadyAt)];

    public Article Needed => needed;
    public int Stored => stored;
    public bool IsStored => stored >= needed.Amount;

    /// <summary>Whether there is enough, but some of it may have to be unloaded or collected first.</summary>
    public bool IsReady => EnoughAt <= now;

    /// <summary>How much still has to be fetched or ordered.</summary>
    public int Missing => Math.Max(0, needed.Amount - stored - Sum(_loads));

    /// <summary>How much is on trains, including those that wait to be unloaded, but not those on logistics tracks.</summary>
    public int OnTrains => Sum(_loads.FindAll(static load => load.Place == LoadPlace.Train));

    /// <summary>How much trains that are back have on board.</summary>
    public int ToUnload => Sum(_loads.FindAll(load => load.Place == LoadPlace.Train && load.ReadyAt <= now));

    /// <summary>How much lies ready in a factory or the logistics centre.</summary>
    public int ToCollect => Sum(_loads.FindAll(load => load.Place != LoadPlace.Train && load.ReadyAt <= now));

    /// <summary>When there is enough without more being fetched or ordered; DateTime.MaxValue if that won't be.</summary>
    public DateTime EnoughAt => IsStored ? now : Missing > 0 ? DateTime.MaxValue : FindNeeded()[^1].ReadyAt;

    /// <summary>The needed loads that are on their way or being made, as one; null if there are none.</summary>
    public Load? Coming => FindNeeded().FindAll(load => load.ReadyAt > now && !load.ReadyAt.IsNever()) is [.., var last] coming
        ? last with { Amount = Sum(coming) }
        : null;

    public Supply With(Load load) => new(needed, stored, now, _loads.Append(load));

    /// <summary>Returns the loads up to the one with which there is enough.</summary>
    List<Load> FindNeeded()
    {
        int missing = needed.Amount - stored;
        return [.. _loads.TakeWhile(load => (missing -= load.Amount) + load.Amount > 0)];
    }

    static int Sum(List<Load> loads) => loads.Sum(static load => load.Amount);
}

public static class SupplyExtensions
{
    /// <summary>
    /// Returns the account of an article. A logistics track that is out only counts if it is back before trains could fetch all.
    /// </summary>
    public static Supply GetSupply(this Article needed, PresentationContext context)
    {
        int stored = context.GetModel<IWarehouseModel>().GetAmount(needed.Id);
        var supply = new Supply(needed, stored, context.ServerTime, FindLoads(needed.Id, context));
        return context.GetModel<ILogisticsModel>().GetByArticleId(needed.Id) is { } track && track.IsDispatched()
            && track.CollectableFrom <= context.ServerTime + supply.GetTimeLeft(context)
            ? supply.With(new(LoadPlace.Track, track.Amount, track.CollectableFrom))
            : supply;
    }

    /// <summary>Returns what trains and factories have of an article.</summary>
    static IEnumerable<Load> FindLoads(int articleId, PresentationContext context)
    {
        var (fleet, trains) = (context.GetModel<ITrainModel>(), new List<TrainData>());
        fleet.GetTrains(trains, train => fleet.RequireCollect(train.InstanceId) && fleet.GetCargo(train.InstanceId).Id == articleId);
        foreach (var train in trains)
            yield return new(LoadPlace.Train, fleet.GetCargo(train.InstanceId).Amount, fleet.GetRoute(train.InstanceId).ArrivalTime);
        foreach (var order in context.GetModel<IFactoryModel>().FindMaker(articleId)?.ProductOrders ?? [])
            if (order.Product.Id == articleId)
                yield return new(LoadPlace.Factory, order.Product.Amount, order.FinishesAt ?? DateTime.MaxValue);
    }
}
