namespace Hollowmere.Server;

/// <summary>Delivers the buildings that the player buys, and decides what each building's next floor costs.</summary>
sealed class Buildings : Life
{
    readonly ILookup<(int Building, int Level), FloorRow> _floors;

    public Buildings(GameServer server)
    {
        _floors = server.Content.Get<FloorRow>().ToLookup(row => (row.BuildingId, row.Level));
        After<PurchaseBuildingData>((player, command) => Deliver(player, command.OfferId, command.Parcel));
        After<PurchaseBuildingForGemsData>((player, command) => Deliver(player, command.OfferId, command.Parcel));
        After<ReplaceUpgradeTaskData>((player, command) => PlanAnew(player, command.BuildingId));
        After<ReplaceUpgradeTaskInstantlyData>((player, command) => PlanAnew(player, command.BuildingId));
        Before<MoveBuildingToStashData>(Withdraw);
    }

    /// <summary>Creates a building in the stash, from where the player can place it.</summary>
    public static CityLoopBuildingSpawnData Give(Player player, int building) =>
        New(player, building, level: 1, CityLoopBuildingSessionData.Stash);

    public override void Replenish(Player player)
    {
        var city = player.Model.Get<CityLoopModel>();
        Plan(player, (city.Export().Buildings ?? []).FindAll(house => house.ParcelNumber != CityLoopBuildingSessionData.Stash));
        if (city.Population - (int)player.Notes["people"] is > 0 and var more)
        {
            player.Notes["people"] = city.Population;
            player.Count("gain_population", more);
        }
    }

    /// <summary>
    /// Cancels the planned floor of a building that the player stores. The game doesn't let players store a building with a planned floor,
    /// so it had not received the plan yet.
    /// </summary>
    static bool Withdraw(Player player, MoveBuildingToStashData move)
    {
        if (player.Model.Get<CityLoopModel>().GetBuildingByInstanceId(move.BuildingId)?.UpgradeTask is not null)
            player.Send(new CityLoopBuildingUpgradeTaskData { BuildingId = move.BuildingId });
        return true;
    }

    static void Deliver(Player player, int offer, int parcel)
    {
        var city = player.Model.Get<CityLoopModel>();
        var bought = player.Model.Definitions.Get<CityLoopBuildingOfferDefinition>(offer);
        bool isThere = city.Parcels.Contains(parcel) && city.IsFree(parcel, 0);
        player.Send(New(player, bought.BuildingId, bought.InitialLevel, isThere ? parcel : CityLoopBuildingSessionData.Stash));
    }

    static CityLoopBuildingSpawnData New(Player player, int building, int level, int parcel) =>
        new()
        {
            CityBuilding = new() { InstanceId = player.NextInstanceId(), DefinitionId = building, Level = level, ParcelNumber = parcel },
        };

    /// <summary>
    /// Plans the next floor for half of the placed buildings, the lowest first. A building with a planned floor can't be stored, so the
    /// player can still store the other half.
    /// </summary>
    void Plan(Player player, List<CityLoopBuildingSessionData> houses)
    {
        int planned = houses.Count(house => house.UpgradeTask is not null);
        var next = houses.Where(house => house.UpgradeTask is null
            && house.Level < player.Model.Definitions.Get<CityLoopBuildingDefinition>(house.DefinitionId).MaxLevel);
        foreach (var house in next.OrderBy(house => house.Level).Take((houses.Count + 1) / 2 - planned)) Plan(player, house);
    }

    /// <summary>Plans a floor again when the player has asked for other goods, even if a lower building has none planned.</summary>
    void PlanAnew(Player player, int instance)
    {
        var houses = player.Model.Get<CityLoopModel>().Export().Buildings ?? [];
        if (houses.Find(house => house.InstanceId == instance)
            is { UpgradeTask: null, ParcelNumber: not CityLoopBuildingSessionData.Stash } house) Plan(player, house);
    }

    /// <summary>Plans the next floor of a building. If there is a choice of goods for it, they are not those of the last plan.</summary>
    void Plan(Player player, CityLoopBuildingSessionData building)
    {
        string note = $"floor {building.InstanceId}";
        int level = building.Level + 1;
        var floors = _floors[(building.DefinitionId, level)].Concat(_floors[(0, level)]).ToList();
        if (floors.Count > 1) floors.RemoveAll(floor => floor.Choice == player.Notes[note]);
        if (floors.Count == 0) return;
        var next = Draw.One(player.Chance["floors"], floors, _ => 0)!;
        player.Notes[note] = next.Choice;
        player.Send(new CityLoopBuildingUpgradeTaskData { BuildingId = building.InstanceId, UpgradeTask = next.Make(player.Time) });
    }

    [Table("server_city_upgrade")]
    sealed class FloorRow : DefinitionBase
    {
        /// <summary>0 for any building.</summary>
        [Column("building_id")] public int BuildingId { get; set; }

        /// <summary>The level that the building gets.</summary>
        [Column("level")] public int Level { get; set; }

        [Column("choice")] public int Choice { get; set; }
        [Column("articles")] public string Articles { get; set; } = "";
        [Column("delay")] public int Delay { get; set; }
        [Column("reward")] public string Reward { get; set; } = "";

        public CityBuildingUpgradeTask Make(DateTime time) => new()
        {
            AvailableFrom = time.AddSeconds(Delay),
            RequiredArticles = Parser.DeserializeObject<List<Article>>(Articles)!,
            Reward = Parser.DeserializeObject<Reward>(Reward),
        };
    }
}
