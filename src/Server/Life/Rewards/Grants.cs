namespace Hollowmere.Server;

/// <summary>Grants those parts of a reward that the player's models cannot grant themselves.</summary>
sealed class Grants(GameServer server) : Life
{
    const int Present = 1;

    static readonly ItemCategory[] GrantedHere =
        [ItemCategory.Container, ItemCategory.CityBuilding, ItemCategory.Train, ItemCategory.GenerateJob, ItemCategory.FulfillMilestone,
            ItemCategory.RewardPool];

    readonly Boxes _boxes = new(server);
    readonly IReadOnlyList<JobRow> _jobs = server.Content.Get<JobRow>();
    readonly List<int> _treats = server.Definitions.Get<GuildRewardDefinition>()!.ConvertAll(treat => treat.Category);

    /// <summary>Grants the rest of the reward for a new level. The command itself grants only articles and unlocks.</summary>
    public override void Join(Player player) => player.EventAggregator.Register<PlayerEvents.OnPlayerLeveledUp>(evt =>
    {
        var rest = server.Definitions.Get<PlayerLevelDefinition>(evt.Level).Reward.Where(item =>
            item.Id is not (ItemCategory.Article or ItemCategory.UnlockedContent)).ToList();
        player.QueueReward(new(rest.Where(item => GrantedHere.Contains(item.Id))));
        player.QueuedGifts.AddRange(rest.Where(item => !GrantedHere.Contains(item.Id)));
    });

    public override void Replenish(Player player)
    {
        var items = player.TakeQueuedRewards();
        IEnumerable<int> Each(ItemCategory kind) =>
            items.Where(item => item.Id == kind).SelectMany(item => Enumerable.Repeat(item.Value, item.Amount));

        var boxes = Each(ItemCategory.Container).Select(box => _boxes.Open(player, box))
            .Concat(Each(ItemCategory.Train).Select(train => Boxes.Arrive(player, train))).ToList();
        if (boxes.Count > 0) player.Send(new ContainerContentReceivedData { Containers = boxes });
        foreach (int building in Each(ItemCategory.CityBuilding)) player.Send(Buildings.Give(player, building));
        var pools = Each(ItemCategory.RewardPool).Select(pool => Draw(player, pool)).ToList();
        if (pools.Count > 0) player.Send(new PoolUpdatedData { Pools = pools });
        foreach (int milestone in Each(ItemCategory.FulfillMilestone))
            player.Send(new MilestoneChangedData
            {
                MilestoneId = milestone,
                MilestoneProgress = server.Definitions.Get<MilestoneDefinition>(milestone).MaxProgress,
            });
        foreach (var item in items.Where(item => item.Id == ItemCategory.GenerateJob)) Offer(player, type: item.Value, place: item.Amount);
        foreach (int treat in Each(ItemCategory.GuildReward)) player.Notes[TreatOf(treat)]++;
        ShareTreats(player);
        if (player.QueuedGifts.Count == 0) return;
        player.Send(Wrap(player, new((IEnumerable<Item>)player.QueuedGifts)));
        player.QueuedGifts.Clear();
    }

    static string TreatOf(int kind) => $"treat {kind}";

    /// <summary>Shares the gifts that the player has bought for a guild. They wait until the player's guild has other members.</summary>
    void ShareTreats(Player player)
    {
        foreach (int kind in _treats.Where(kind => player.Notes[TreatOf(kind)] > 0))
            for (var guild = server.Guilds.Of(player.StorageId); guild?.Document.MemberCount > 1 && player.Notes[TreatOf(kind)] > 0;)
            {
                player.Notes[TreatOf(kind)]--;
                guild.Chat.Share(player.StorageId, kind);
            }
    }

    void Offer(Player player, int type, int place)
    {
        if (_jobs.FirstOrDefault(row => row.JobLocationId == place && row.JobType == type) is { } job)
            player.Send(new NewJobReceivedData { Job = job.Make(player.Model.Get<JobLocationModel>().GetLine(place) ?? new(place, 1, 0)) });
    }

    public static GiftAddedData Wrap(Player player, Reward reward, string? id = null, int type = Present) => new()
    {
        Gift = new()
        {
            Id = id ?? Guid.NewGuid().ToString(),
            Type = type,
            Reward = reward,
            AvailableFrom = player.Time.AddMinutes(-1),                  // the game hides future gifts, and its clock may be behind
            AvailableTo = player.Time.AddYears(1),
        },
    };

    RewardInstance Draw(Player player, int pool)
    {
        var drawn = Server.Draw.One(player.Chance["pools"], server.Definitions.Get<RewardPoolDefinition>(pool).Reward, item => item.Weight);
        return new(0, pool, new(drawn with { Weight = 0 }));
    }
}
