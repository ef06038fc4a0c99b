/*
 * Checks a command against the state of the models and returns the reason of the first case in
 * About that fits, or null if none does. The cases read what the command itself may change, such
 * as free dispatchers or the present job, so a check after the run would judge the wrong state.
 * The small helpers below answer one question each. Mind what they return for missing data: most
 * then raise no objection, but an unknown track or place counts as a fault.
 */
namespace Hollowmere.Server;

/// <summary>
/// Finds commands that should not have been sent: their own rules allow them, and only the screens prevent them. A refusal would restart
/// the game for a fault of ours, so such a command runs and a warning is logged.
/// </summary>
static class CommandAudit
{
    /// <summary>
    /// The greatest age of a tap: one made 60 seconds ago still passes, one made 61 seconds ago is
    /// reported.
    /// </summary>
    static readonly TimeSpan LongestTap = TimeSpan.FromMinutes(1);

    /// <summary>Returns what speaks against a command, or null. Must be called before the command runs.</summary>
    public static string? About(ICommandInputData command, GameModelContext model) => command switch
    {
        DispatchTrainToJobInput trip when AreAllBusy(model, model.Get<JobModel>().GetJobById(trip.UniqueId)) => "no dispatcher is free",
        DispatchTrainToDestinationInput trip when model.Get<DestinationModel>().ById(trip.DestinationId) is { } stop =>
            !stop.IsVisible(model) ? "the destination is not open" : AreAllBusy(model, stop) ? "no dispatcher is free" : null,
        TemporaryDispatcherHireInput hire when !HasColleagues(model, hire.DefinitionId) => "another dispatcher must be hired first",
        PurchaseTrackInput track when !IsOpen(model, model.Definitions.Find<LogisticsTrackDefinition>(track.DefinitionId)) =>
            "the track is not open",
        UpdateLocationSkinInput { SkinId: not 0 } skin
            when model.Definitions.Find<LocationDefinition>(skin.LocationId)?.AvailableSkins.Contains(skin.SkinId) != true =>
            "the place has no such look",
        VisitRegionInput visit when model.Definitions.Find<RegionDefinition>(visit.RegionId)?.LevelFrom > model.Get<PlayerModel>().Level =>
            "the region is not open",

        ReplaceJobInput job when !IsCancelable(model, job.JobLocationId) => "such a job stays",
        ReplaceJobInstantlyInput job when !IsCancelable(model, job.JobLocationId) => "such a job stays",
        ReplaceJobInstantlyInput { ArticleId: not (Articles.Gems or Articles.VideoReward) }
            or ReplaceContractInstantlyInput { ArticleId: not (Articles.Gems or Articles.VideoReward) }
            or ReplaceTaskInstantlyInput { ArticleId: not (Articles.Gems or Articles.VideoReward) }
            => "it is paid with neither gems nor a video",
        ReserveContractInput tap when !IsRecent(model, tap.Time, LongestTap) => "the reservation begins at another time",

        MoveBuildingToParcelData move when !Owns(model, move.Parcel) => "the parcel is not the player's",
        MoveBuildingFromStashData move when !Owns(model, move.Parcel) => "the parcel is not the player's",

        CollectAchievementRewardWithVideoInput video
            when model.Get<AchievementModel>().GetAchievementById(video.AchievementId)?.Definition.AllowVideoReward == false
            => "no video doubles it",
        ClaimDailyRewardInput claim when IsBeforeGift(model, claim.SeenAt) => "the reward was seen before it came",
        ClaimDailyRewardWithVideoInput video when IsBeforeGift(model, video.VideoStartedAt) => "the video began before the reward came",
        ClaimMessageRewardInput claim when !model.Get<MessageBoardModel>().GetMessages().Exists(shown => shown.Id == claim.MessageId) =>
            "the message is not on the board",
        _ => null,
    };

    /// <summary>
    /// Whether all dispatchers for the target are certainly busy. They may not be if a train arrives about now: in the game, it may be back
    /// already.
    /// </summary>
    static bool AreAllBusy(GameModelContext model, ITripTarget? target)
    {
        // Without a target or with a free slot, the answer is no. Otherwise every train of the
        // player, whatever its category, must arrive more than twice the Blur away from now,
        // before or after. If Blur were 5 seconds, a single train due in 8 seconds would be enough
        // to hold back the warning, while one due in 12 would not.
        var trains = model.Get<TrainModel>();
        if (target is null || !trains.AreSlotsFull(target.ContentCategoryId, model.ServerTime)) return false;
        var owned = new List<TrainData>();
        trains.GetTrains(owned);
        return owned.TrueForAll(train => (trains.GetRoute(train.InstanceId).ArrivalTime - model.ServerTime).Duration() > 2 * Player.Blur);
    }

    /// <summary>
    /// An unknown offer passes. Otherwise each required dispatcher must be active in the offer's
    /// own category; an empty list of requirements passes as well.
    /// </summary>
    static bool HasColleagues(GameModelContext model, int offerId) =>
        model.Definitions.Find<OfferTemporaryDispatcherDefinition>(offerId) is not { } offer
        || model.Definitions.Get<TemporaryDispatcherDefinition>(offer.DispatcherId).RequiredDispatcherIds
            .All(other => model.Get<DispatcherModel>().IsActive(offer.ContentCategoryId, other));

    /// <summary>
    /// An unknown track compares as null and so is not open. Reaching LevelFrom exactly is enough,
    /// but a track with a custom unlock must also have been claimed.
    /// </summary>
    static bool IsOpen(GameModelContext model, LogisticsTrackDefinition? track) => track?.LevelFrom <= model.Get<PlayerModel>().Level
        && (!track.HasCustomUnlock || model.Get<UnlockedContentModel>().IsClaimed(track.UnlockedBy, out _));

    /// <summary>
    /// Only a job whose type expressly forbids cancelling gives false. A place without a job
    /// passes, since null differs from false.
    /// </summary>
    static bool IsCancelable(GameModelContext model, int place) =>
        model.Get<JobModel>().GetJobByJobLocationId(place)?.JobType.Cancelable != false;

    static bool Owns(GameModelContext model, int parcel) => model.Get<CityLoopModel>().Parcels.Contains(parcel);

    /// <summary>
    /// False if either time is missing, because a comparison with null is false. A time equal to
    /// AvailableFrom is not too early.
    /// </summary>
    static bool IsBeforeGift(GameModelContext model, DateTime? time) => time < model.Get<DailyRewardModel>().GetData()?.AvailableFrom;

    /// <summary>
    /// The age is negative if the game's clock runs ahead; up to one Blur of that is accepted. Both
    /// limits are inclusive.
    /// </summary>
    static bool IsRecent(GameModelContext model, DateTime time, TimeSpan most) =>
        model.ServerTime - time is var ago && ago >= -Player.Blur && ago <= most;
}
