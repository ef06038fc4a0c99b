namespace Hollowmere.World;

/// <summary>Lets one train at a time show off an offer in the station.</summary>
public sealed class PromoTrainsManager : OrvelKestraBehavior<PresentationContext>
{
    const double Period = 5;

    readonly List<PromoTrainSpawner> _spawners = [];

    [Wire] PlayerTrainsManager _playerTrains = null!;
    [Wire] ConvoyInstancesManager _instancesManager = null!;

    protected override void WhenEnabled() => Schedule(TrySpawn, Period, Period);

    void TrySpawn()
    {
        if (Context.Tutorial.IsTutorialActive() || _instancesManager.Get(IsPromo) != null) return;
        if (_spawners.Count == 0) GetAllInChildren(_spawners);
        foreach (var spawner in _spawners)
            if (spawner.SpawnTrain(_playerTrains) != null) return;
    }

    static bool IsPromo(ConvoyData convoy) => convoy.InteractionOverride
        is ConvoyInteraction.SpecialOfferPromo or ConvoyInteraction.PassOfferPromo or ConvoyInteraction.OfferWallPromo;
}

/// <summary>Brings the trains of one kind of offers. The first in the scene is asked first.</summary>
public abstract class PromoTrainSpawner : OrvelKestraBehavior<PresentationContext>
{
    /// <summary>Brings a train; returns null if none is due, or if there is no platform for it.</summary>
    public abstract ConvoyData? SpawnTrain(PlayerTrainsManager station);
}

/// <summary>Brings the train of each special offer, with a long pause before the same one comes again.</summary>
public abstract class OfferTrainSpawner : PromoTrainSpawner
{
    protected const string Settings = "special_offer";

    readonly List<SpecialOfferData> _offers = [];

    protected abstract bool IsEnabled { get; }
    protected abstract TimeSpan Cooldown { get; }
    protected abstract string StorageKey { get; }
    protected abstract ConvoyInteraction Interaction { get; }

    /// <summary>When the train of each offer came last, by the id of the offer.</summary>
    Dictionary<int, DateTime> SpawnTimes => field ??= Context.Storage.Load<Dictionary<int, DateTime>>(StorageKey, []);

    public override ConvoyData? SpawnTrain(PlayerTrainsManager station)
    {
        if (SelectOffer() is not { } offer || !IsEnabled) return null;
        var train = Context.GetEngine(offer.Metadata.SpecificTrainId);
        var wagons = TrainWagonSelector.SelectSetWagonAssets(new TrainData(-1, train), Context);
        var convoy = station.BringGuest(train.ConvoyOf(wagons.Count > 0 ? wagons : SelectWagons(offer), Transform), Interaction);
        if (convoy != null) SetSpawnTime(offer);
        return convoy?.WithInteraction(Interaction).WithData(offer);
    }

    protected abstract bool IsSuitable(SpecialOfferData offer);

    /// <summary>Returns the wagons for an engine that has none of its own.</summary>
    protected abstract IReadOnlyList<string> SelectWagons(SpecialOfferData offer);

    SpecialOfferData? SelectOffer()
    {
        _offers.Clear();
        Context.GetModel<IShopModel>().GetAvailableSpecialOffers(_offers, Context.ServerTime);
        foreach (var offer in _offers)
            if (IsSuitable(offer) && SpawnTimes.GetValueOrDefault(offer.Definition.Id) + Cooldown <= Context.ServerTime
                && Context.Shop.GetShownPacks(offer).Any())
                return offer;
        return null;
    }

    void SetSpawnTime(SpecialOfferData offer)
    {
        foreach (int id in SpawnTimes.Keys)
            if (Context.GetModel<IShopModel>().GetSpecialOfferById(id) == null) SpawnTimes.Remove(id);
        SpawnTimes[offer.Definition.Id] = Context.ServerTime;
        Context.Storage.Save(StorageKey, SpawnTimes);
    }
}
