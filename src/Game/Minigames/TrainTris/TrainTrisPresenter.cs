namespace Hollowmere.Minigames;

/// <summary>
/// Lists the unopened crates and boxes of wagon packing, and counts the crates that were opened since the player last saw their progress
/// bar. It also downloads the background of the game's page before the player opens the page.
/// </summary>
public sealed class TrainTrisPresenter : ManagerBase
{
    /// <summary>How many crates of each kind were opened since the player last saw the progress bar.</summary>
    readonly Dictionary<int, int> _openedRewards = [];

    public override void Init()
    {
        ScheduleOnNextTick(CountCrates);
        UpdateOn<GiftEvents.OnGiftAdded>(CountCrates);
        UpdateOn<GiftEvents.OnGiftClaimed>(CountCrates);
        PreloadAssets();
        UpdateOn<EventEvents.OnEventActivated>(PreloadAssets);
    }

    public int GetOpenedRewardAmount(TrainTrisWagonRewardDefinition reward) => _openedRewards.GetValueOrDefault(reward.Id);
    public void AddOpenedReward(TrainTrisWagonRewardDefinition reward) => _openedRewards[reward.Id] = GetOpenedRewardAmount(reward) + 1;
    public void ClearOpenedRewards() => _openedRewards.Clear();

    /// <summary>Returns the crates that can be opened, in the order in which they were won.</summary>
    public List<GiftData> WaitingCrates() =>
    [
        .. Waiting(GiftCategory.TrainTrisWagon).Where(static gift => gift.Metadata is TrainTrisGiftMetadata)
            .OrderBy(static gift => (About(gift).Stage, About(gift).Progress)),
    ];

    public List<GiftData> WaitingBoxes() => Waiting(GiftCategory.TrainTrisProgress);

    public static TrainTrisGiftMetadata About(GiftData crate) => (TrainTrisGiftMetadata)crate.Metadata!;

    void PreloadAssets()
    {
        List<EventData> events = [];
        Context.GetModel<IEventModel>().GetEvents(events, static data => data.Definition.TrainTrisId != 0);
        foreach (var data in events)
            if (Context.GetModel<ITrainTrisModel>().Get(data.Definition.TrainTrisId) is { } game
                && game.Definition.StageWithBackground(game.CargoProgress) is { } reached)
                Context.Assets.PreloadAsset(reached.BackgroundAssetName);
    }

    void CountCrates() => Context.GameNotifications[Notification.WaitingCrates] = WaitingCrates().Count;

    List<GiftData> Waiting(int type)
    {
        var gifts = new List<GiftData>();
        Context.GetModel<IGiftModel>().GetGifts(gifts, gift => gift.Type == type, includeUnavailable: false);
        return gifts;
    }
}
