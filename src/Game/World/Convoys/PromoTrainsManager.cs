namespace Hollowmere.World;

/// <summary>Lets one train at a time advertise something in the station.</summary>
public sealed class PromoTrainsManager : OrvelKestraBehavior<PresentationContext>
{
    /// <summary>Seconds between two attempts. No event tells when an idle train could make room, or when a lesson is over.</summary>
    const double RetryInterval = 5;

    /// <summary>The spawners whose train is due, most important first.</summary>
    readonly List<PromoTrainSpawner> _pendingSpawners = [];

    [Wire] TrainsForUnloadManager _trainsForUnload = null!;
    [Wire] ConvoyInstancesManager _instancesManager = null!;

    /// <summary>Lets a spawner bring its train as soon as there is a platform for it.</summary>
    public void RequestSpawn(PromoTrainSpawner spawner)
    {
        if (_pendingSpawners.Contains(spawner)) return;
        _pendingSpawners.Add(spawner);
        _pendingSpawners.Sort(static (one, other) => other.Priority.CompareTo(one.Priority));
    }

    protected override void WhenEnabled()
    {
        Schedule(TrySpawn, RetryInterval, RetryInterval);
        RegisterEvent<ConvoyEvents.OnStationAssignmentReleased>(_ => TrySpawn());
    }

    void TrySpawn()
    {
        if (_pendingSpawners.Count == 0 || Context.Tutorial.IsTutorialActive() || _instancesManager.Get(IsPromo) != null) return;
        while (_pendingSpawners is [var first, ..] && _trainsForUnload.FindGuestPlatform() is { } platform)
        {
            _pendingSpawners.RemoveAt(0);
            if (first.SpawnTrain(platform, _instancesManager) is not { } convoy) continue;
            _trainsForUnload.Receive(convoy, platform);
            return;
        }
    }

    static bool IsPromo(ConvoyData convoy) => convoy.InteractionOverride
        is ConvoyInteraction.SpecialOfferPromo or ConvoyInteraction.PassOfferPromo or ConvoyInteraction.OfferWallPromo;
}

/// <summary>Brings the trains of one kind of offers, and decides when one is due.</summary>
public abstract class PromoTrainSpawner : OrvelKestraBehavior<PresentationContext>
{
    PromoTrainsManager Manager => field ??= GetInParents<PromoTrainsManager>()!;

    /// <summary>Of two trains that are due, the one with the higher priority comes first.</summary>
    [Wire]
    public int Priority { get; private set; }

    /// <summary>Brings a train to a platform; returns null if none is due after all.</summary>
    public abstract ConvoyData? SpawnTrain(ConvoyAssignment assignment, ConvoyInstancesManager instancesManager);

    public void RequestSpawn() => Manager.RequestSpawn(this);
}

/// <summary>Brings the train of each special offer, with a long pause before the same one comes again.</summary>
public abstract class OfferTrainSpawner : PromoTrainSpawner
{
    protected const string Settings = "special_offer";

    readonly List<SpecialOfferData> _offers = [];

    protected abstract string EnabledKey { get; }

    /// <summary>The setting for the pause of each offer.</summary>
    protected abstract (string Key, TimeSpan Default) Cooldown { get; }
    protected abstract string StorageKey { get; }
    protected abstract ConvoyInteraction Interaction { get; }

    SpecialOfferSpawnerSelector Selector =>
        field ??= new(StorageKey, Context.Definitions.GetSetting(Settings, Cooldown.Key).Get(Cooldown.Default), Context);

    public override ConvoyData? SpawnTrain(ConvoyAssignment assignment, ConvoyInstancesManager instancesManager)
    {
        FindOffers();
        if (Selector.SelectOffer(_offers, out var earliestCooldown) is not { } offer)
        {
            if (earliestCooldown < DateTime.MaxValue) ScheduleOnce(RequestSpawn, earliestCooldown - Context.ServerTime);
            return null;
        }
        var train = Context.GetEngine(offer.Metadata.SpecificTrainId);
        var convoy = instancesManager.Spawn(train.ConvoyOf(SelectWagons(train, offer), Transform), assignment);
        if (convoy == null) return null;
        Selector.SetSpawnTime(offer.Definition.Id, Context.ServerTime);
        if (_offers.Count > 1) RequestSpawn();
        return convoy.WithInteraction(Interaction).WithData(offer);
    }

    protected abstract bool IsSuitable(SpecialOfferData offer);
    protected abstract IReadOnlyList<string> SelectWagons(TrainDefinition definition, SpecialOfferData offer);

    protected override void WhenEnabled()
    {
        if (Context.Definitions.GetSetting(Settings, EnabledKey) != 1) return;
        RegisterEvent<ShopEvents.OnSpecialOfferReceived>(OnSpecialOfferReceived);
        FindOffers();
        if (_offers.Count > 0) RequestSpawn();
    }

    void FindOffers()
    {
        _offers.Clear();
        Context.GetModel<IShopModel>().GetSpecialOffers(_offers, IsSuitable);
    }

    void OnSpecialOfferReceived(ShopEvents.OnSpecialOfferReceived e)
    {
        if (IsSuitable(e.SpecialOffer)) RequestSpawn();
    }
}

/// <summary>Selects the offer whose train comes next, and remembers when each came last.</summary>
public sealed class SpecialOfferSpawnerSelector
{
    readonly string _storageKey;
    readonly TimeSpan _spawnCooldown;
    readonly PresentationContext _context;

    /// <summary>When the train of each offer came last, by the id of the offer.</summary>
    readonly Dictionary<int, DateTime> _spawnTimes;

    public SpecialOfferSpawnerSelector(string storageKey, TimeSpan spawnCooldown, PresentationContext context)
    {
        (_storageKey, _spawnCooldown, _context) = (storageKey, spawnCooldown, context);
        _spawnTimes = context.Storage.Load<Dictionary<int, DateTime>>(storageKey, []);
        foreach (int id in _spawnTimes.Keys)
            if (context.GetModel<IShopModel>().GetSpecialOfferById(id) == null) _spawnTimes.Remove(id);
    }

    /// <summary>
    /// Returns the first offer whose pause is over. If there is none, the earliest end of a pause is the time to ask again.
    /// </summary>
    public SpecialOfferData? SelectOffer(IReadOnlyList<SpecialOfferData> offers, out DateTime earliestCooldown)
    {
        earliestCooldown = DateTime.MaxValue;
        foreach (var offer in offers)
        {
            if (!_spawnTimes.TryGetValue(offer.Definition.Id, out var last) || last + _spawnCooldown <= _context.ServerTime) return offer;
            if (last + _spawnCooldown < earliestCooldown) earliestCooldown = last + _spawnCooldown;
        }
        return null;
    }

    public void SetSpawnTime(int id, DateTime time)
    {
        _spawnTimes[id] = time;
        _context.Storage.Save(_storageKey, _spawnTimes);
    }
}
