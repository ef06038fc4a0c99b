namespace Hollowmere.Minigames;

/// <summary>Knows the gifts of wagon packing, and which crates were opened since the player last saw their bar.</summary>
public sealed class TrainTrisPresenter : ManagerBase
{
    List<TrainTrisWagonRewardDefinition> _opened = [];

    public override void Init()
    {
        ScheduleOnNextTick(CountCrates);
        UpdateOn<GiftEvents.OnGiftAdded>(CountCrates);
        UpdateOn<GiftEvents.OnGiftClaimed>(CountCrates);
    }

    public void AddOpenedReward(TrainTrisWagonRewardDefinition tier) => _opened.Add(tier);

    public List<TrainTrisWagonRewardDefinition> TakeOpenedRewards() => Interlocked.Exchange(ref _opened, []);

    /// <summary>Returns the crates that can be opened, in the order in which they were won.</summary>
    public List<GiftData> WaitingCrates() =>
    [
        .. Waiting(GiftCategory.TrainTrisWagon).Where(static gift => gift.Metadata is TrainTrisGiftMetadata)
            .OrderBy(static gift => (About(gift).Stage, About(gift).Progress)),
    ];

    public List<GiftData> WaitingBoxes() => Waiting(GiftCategory.TrainTrisProgress);

    public static TrainTrisGiftMetadata About(GiftData crate) => (TrainTrisGiftMetadata)crate.Metadata!;

    void CountCrates() => Context.GameNotifications[Notification.WaitingCrates] = WaitingCrates().Count;

    List<GiftData> Waiting(int type)
    {
        var gifts = new List<GiftData>();
        Context.GetModel<IGiftModel>().GetGifts(gifts, gift => gift.Type == type, includeUnavailable: false);
        return gifts;
    }
}
