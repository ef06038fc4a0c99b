namespace Hollowmere.World.OldStation;

/// <summary>Brings one train for each offer of a kind. It leaves when the player has looked at the offer or bought it.</summary>
public abstract class OfferSpawner : PromotionalTrainSpawner
{
    protected const string Settings = "special_offer";

    /// <summary>
    /// Added to the id of an offer if its train would otherwise be mistaken for the train with the daily gift or the offer wall.
    /// </summary>
    const int ReservedIdOffset = 1_000_000_000;

    readonly Dictionary<int, int> _trainIdPerOffer = [];
    readonly List<SpecialOfferData> _offers = [];

    protected IShopModel Shop => Context.GetModel<IShopModel>();

    protected abstract bool IsActive { get; }
    protected abstract string Marker { get; }

    protected abstract bool IsSuitable(SpecialOfferData offer);
    protected abstract IReadOnlyList<string> SelectWagons(TrainDefinition engine, SpecialOfferData offer);
    protected abstract void OpenOffer(SpecialOfferData offer);

    /// <summary>Sends the trains of those offers that are due, and plans the next pass.</summary>
    protected abstract void SpawnTrains(List<SpecialOfferData> offers);

    protected override void WhenEnabled()
    {
        if (!IsActive) return;
        base.WhenEnabled();
        RegisterEvent<ShopEvents.OnSpecialOfferReceived>(OnSpecialOfferReceived);
        RegisterEvent<ShopEvents.OnSpecialOfferPurchased>(OnSpecialOfferPurchased);
        ScheduleOnNextTick(TrySpawn);
    }

    protected void TrySpawn()
    {
        _offers.Clear();
        Shop.GetSpecialOffers(_offers, IsSuitable);
        if (_offers.Count > 0) SpawnTrains(_offers);
    }

    protected void SpawnTrain(SpecialOfferData offer)
    {
        int id = -offer.Definition.Id;
        if (id is DailyRewardSpawner.DailyRewardTrainId or OfferWallSpawner.OfferWallTrainId) id -= ReservedIdOffset;
        if (!_trainIdPerOffer.TryAdd(offer.Definition.Id, id)) return;
        var engine = Context.GetEngine(offer.Metadata.SpecificTrainId);
        Spawn(
            engine, id, SelectWagons(engine, offer), Articles.Free, Context.ServerTime + ArrivalTime, GetEndOfStay(offer.ExpiresAt));
    }

    protected override bool IsOwn(int instanceId) => _trainIdPerOffer.ContainsValue(instanceId);

    protected override bool IsOutdated(int instanceId) => GetOffer(instanceId) is not { } offer || !IsSuitable(offer);

    protected override void CreateMarker(AIWorldTrain train, Transform pivot) =>
        Context.Markers.Create<TrainOfferMarker>(pivot)?.Init(Marker, GetOffer(train.InstanceId)!.ExpiresAt, train.OnTrainClick);

    protected override void OnClicked(AIWorldTrain train)
    {
        var offer = GetOffer(train.InstanceId);
        SendAway(train, OfferOf(train.InstanceId));
        if (offer != null) OpenOffer(offer);
    }

    int OfferOf(int instanceId) => _trainIdPerOffer.First(entry => entry.Value == instanceId).Key;
    SpecialOfferData? GetOffer(int instanceId) => Shop.GetSpecialOfferById(OfferOf(instanceId));

    void SendAway(AIWorldTrain train, int offerId)
    {
        train.OnTrainUnloaded();
        _trainIdPerOffer.Remove(offerId);
    }

    void OnSpecialOfferReceived(ShopEvents.OnSpecialOfferReceived e)
    {
        if (IsSuitable(e.SpecialOffer)) SpawnTrain(e.SpecialOffer);
    }

    void OnSpecialOfferPurchased(ShopEvents.OnSpecialOfferPurchased e)
    {
        if (_trainIdPerOffer.TryGetValue(e.OfferId, out int id) && Trains.Get(id) is { } train) SendAway(train, e.OfferId);
    }
}

/// <summary>Brings the engines of all special offers at once, then pauses for some hours.</summary>
public sealed class SpecialOfferSpawner : OfferSpawner
{
    /// <summary>The name under which the time of the last trains is stored.</summary>
    public const string SpawnedAt = "guano_spawned_at";

    const int WagonsPerArticle = 2;

    protected override bool IsActive => Context.Definitions.GetSetting(Settings, GameSettingKey.SpawnTrain) == 1;
    protected override string Marker => TrainOfferMarker.Sale;

    protected override bool IsSuitable(SpecialOfferData offer) => SpecialOfferTrainSpawner.IsSuitable(offer, Context);

    protected override IReadOnlyList<string> SelectWagons(TrainDefinition engine, SpecialOfferData offer) =>
        SpecialOfferTrainSpawner.SelectWagons(engine, offer.Packs[0].Definition.Reward, Context, WagonsPerArticle);

    protected override void SpawnTrains(List<SpecialOfferData> offers)
    {
        var pause = Context.Definitions.GetSetting(Settings, GameSettingKey.TrainSpawnCooldown).Get(TimeSpan.FromHours(4));
        var left = Context.Storage.Load(SpawnedAt, DateTime.MinValue) + pause - Context.ServerTime;
        if (left > TimeSpan.Zero)
        {
            ScheduleOnce(TrySpawn, left);
            return;
        }
        offers.ForEach(SpawnTrain);
        Context.Storage.Save(SpawnedAt, Context.ServerTime);
    }

    protected override void OpenOffer(SpecialOfferData offer) => offer.Open(Context);
}

/// <summary>Brings the engines that the passes of events contain. Each pass has a pause of its own.</summary>
public sealed class PassOfferSpawner : OfferSpawner
{
    /// <summary>The beginning of the names under which the time of each pass's last train is stored.</summary>
    public const string SpawnedAt = "pass_spawned_at";

    protected override bool IsActive => Context.Definitions.GetSetting(Settings, GameSettingKey.SpawnPassTrain) == 1;
    protected override string Marker => TrainOfferMarker.Pass;

    protected override bool IsSuitable(SpecialOfferData offer) => PassOfferTrainSpawner.IsSuitable(offer, Context);

    protected override IReadOnlyList<string> SelectWagons(TrainDefinition engine, SpecialOfferData offer) =>
        PassOfferTrainSpawner.SelectWagons(engine, Context);

    protected override void SpawnTrains(List<SpecialOfferData> offers)
    {
        var pause = Context.Definitions.GetSetting(Settings, GameSettingKey.PassTrainSpawnCooldown).Get(TimeSpan.FromDays(1));
        var next = TimeSpan.MaxValue;
        foreach (var offer in offers)
        {
            string key = $"{SpawnedAt}_{offer.Definition.Id}";
            var left = Context.Storage.Load(key, DateTime.MinValue) + pause - Context.ServerTime;
            if (left > TimeSpan.Zero)
            {
                next = left < next ? left : next;
                continue;
            }
            SpawnTrain(offer);
            Context.Storage.Save(key, Context.ServerTime);
        }
        if (next < TimeSpan.MaxValue) ScheduleOnce(TrySpawn, next);
    }

    protected override void OpenOffer(SpecialOfferData offer) => offer.OpenPass(Context);
}
