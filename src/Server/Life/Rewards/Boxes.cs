namespace Hollowmere.Server;

/// <summary>Opens containers, with the chances that the game shows.</summary>
sealed class Boxes(GameServer server)
{
    /// <summary>The container in which the game shows a train that the player has got without a container.</summary>
    public const int ArrivingTrain = 1000;

    readonly List<TrainDefinition> _trains = server.Definitions.Get<TrainDefinition>()!.FindAll(train => !train.IsReward);

    public ContainerContents Open(Player player, int container)
    {
        var box = server.Definitions.Get<ContainerDefinition>(container);
        var (chance, region) = (player.Chance["boxes"], player.Model.Get<PlayerModel>().Region!);
        var parts = Array.Empty<Article>();
        if (box.HasAnyTrainParts && Rarity(chance, box.TrainPartRarityChance) is { } rarity)
        {
            int budget = (int)Math.Ceiling(box.TrainPartMaxSumAmount * region.TrainUpgradePriceCoefficient);
            parts = [new(ArticlesHelper.TrainPartIds[rarity], (int)Math.Ceiling((double)budget / box.TrainPartRarityAmount[rarity - 1]))];
        }
        return new(container, Train(player, box, chance, region.Ordering) is { } train ? New(player, train) : null, parts);
    }

    public static ContainerContents Arrive(Player player, int train) => new(ArrivingTrain, New(player, train), []);

    /// <summary>Creates a train. One that is an event's prize belongs to the region in which it is won.</summary>
    static TrainSessionData New(Player player, int train) => new(player.NextInstanceId(), train)
    {
        Level = 1,
        Region = player.Model.Definitions.Get<TrainDefinition>(train).Region == TrainRequirement.EventRegion
            ? player.Model.Get<PlayerModel>().Region!.Ordering
            : null,
    };

    int? Train(Player player, ContainerDefinition box, Random chance, int region)
    {
        if (box.ContainerType.VisualType == ContainerVisualType.LUCKY) return TakeOut(player, box, chance);
        if (box.HasSpecificTrains) return box.SpecificTrains[chance.Next(box.SpecificTrains.Count)];
        if (Rarity(chance, box.TrainRarityChance) is not { } rarity) return null;
        var fitting = _trains.FindAll(train =>
            train.RarityId == rarity && (box.HasRegionTrains ? box.TrainRegions.Contains(train.Region) : train.Region == region));
        if (box.HasRegionTrains && fitting.Exists(IsLacked)) fitting.RemoveAll(train => !IsLacked(train));
        return fitting.Count == 0 ? null : fitting[chance.Next(fitting.Count)].Id;

        bool IsLacked(TrainDefinition train) => !player.Model.Get<TrainModel>().Contains(train.Id);
    }

    /// <summary>Fills the lucky box in a pack with the trains that the player lacks. Must be called before the pack is offered.</summary>
    /// <returns>How many of the box's trains the player has.</returns>
    public static int Fill(Player player, int pack)
    {
        if (LuckyBoxOf(player, pack) is not { } box) return 0;
        List<int> lacked = [.. box.SpecificTrains.Where(train => !player.Model.Get<TrainModel>().Contains(train))];
        player.Send(new UpdateContainerData { Container = new() { Id = box.Id, RemainingTrains = lacked } });
        return box.SpecificTrains.Count - lacked.Count;
    }

    /// <summary>Whether a lucky box on sale holds a train that the player has won elsewhere meanwhile.</summary>
    public static bool HoldsOwned(Player player, int pack) => LuckyBoxOf(player, pack) is { } box
        && player.Model.Get<ContainerModel>().GetRemainingTrains(box.Id).Any(player.Model.Get<TrainModel>().Contains);

    static ContainerDefinition? LuckyBoxOf(Player player, int pack)
    {
        var definitions = player.Server.Definitions;
        return definitions.Get<OfferSpecialPackDefinition>(pack).Reward.First(ItemCategory.Container) is { Value: var id }
            && definitions.Get<ContainerDefinition>(id) is { ContainerType.VisualType: ContainerVisualType.LUCKY } box ? box : null;
    }

    /// <summary>Draws a train from a lucky box. Each train is won once; after the last one the box is filled again.</summary>
    static int TakeOut(Player player, ContainerDefinition box, Random chance)
    {
        List<int> left = [.. player.Model.Get<ContainerModel>().GetRemainingTrains(box.Id)];
        if (left.Count == 0) left.AddRange(box.SpecificTrains);
        int train = left[chance.Next(left.Count)];
        left.Remove(train);
        if (left.Count == 0) left.AddRange(box.SpecificTrains);
        player.Send(new UpdateContainerData { Container = new() { Id = box.Id, RemainingTrains = left } });
        return train;
    }

    /// <summary>Draws a rarity, the lowest being 1. The chances are percentages; what is missing to 100 is the chance of null.</summary>
    static int? Rarity(Random chance, IReadOnlyList<int> chances)
    {
        int left = chance.Next(100);
        for (int i = 0; i < chances.Count; i++)
            if ((left -= chances[i]) < 0) return i + 1;
        return null;
    }
}
