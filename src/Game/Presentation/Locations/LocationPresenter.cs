using System.Diagnostics.CodeAnalysis;

namespace Hollowmere.Presentation;

/// <summary>Opens the window of the job, contract or destination that the player has selected.</summary>
public sealed class LocationPresenter : ManagerBase
{
    public void Open(ILocationContent? content, ScreenReturnMetadata? screenMetadata)
    {
        if (content is JobContractData contract) OpenJobContract(contract, screenMetadata);
        else if (content is JobData job) OpenJob(job, screenMetadata);
        else if (content is ITripTarget target && target.IsVisible(Context.GameModel)) ShowDispatch(target, screenMetadata);
    }

    /// <summary>Whether a special offer that is on sale unlocks this destination.</summary>
    public bool IsUnlockableByOffer(ILocationContent locationContent, [NotNullWhen(true)] out SpecialOfferData? offer)
    {
        offer = null;
        if (locationContent is not DestinationData { Definition: { HasCustomUnlock: true } destination }) return false;
        using var loan = ListPool<SpecialOfferData>.Get(out var offers);
        Context.GetModel<IShopModel>().GetSpecialOffers(offers);
        foreach (var one in offers)                                      // called often, so it must not allocate
        {
            if (one.Metadata.UnlockedDestinationId != destination.Id || !one.IsAvailableForPurchase(Context.ServerTime)
                || !Context.GameModel.IsUseful(one))
                continue;
            offer = one;
            return true;
        }
        return false;
    }

    void OpenJobContract(JobContractData jobContract, ScreenReturnMetadata? screenMetadata)
    {
        if (!IsJobLocationAvailable(jobContract.JobLocation) || !jobContract.Contract.IsValid(Context.ServerTime)) return;
        ScheduleOnNextTick(() =>
            Context.Popups.Open(new JobContractParameters(jobContract), MetadataOf(screenMetadata), PopupOptions.HideCoveredInstantly));
    }

    void OpenJob(JobData job, ScreenReturnMetadata? screenMetadata)
    {
        if (!IsJobLocationAvailable(job.JobLocation)) return;
        if (job.IsLocked(Context.ServerTime) && !job.JobType.IsSingleExpedition) return;
        if (TryOpenSkinSelection(job.LocationId, () => OpenJob(job, screenMetadata))) return;
        ShowDispatch(job, screenMetadata);
    }

    /// <summary>
    /// Lets the player choose the look of a place, if the place is visible, has several looks, and none was chosen yet. Returns whether the
    /// choice was opened.
    /// </summary>
    bool TryOpenSkinSelection(int locationId, Action onSkinSelected)
    {
        if (Context.Definitions.Find<LocationDefinition>(locationId) is not { AvailableSkins.Count: > 0 } location
            || Context.GetModel<ILocationModel>().GetLocationSkinId(locationId) != 0
            || !Context.ScreenNavigator.IsRegionActive(location.RegionId))
            return false;
        var place = Context.Screens.GetSpecificScreen<LocalMapWorldScreenBehaviour>()?.GetLocationByLocationIdInActiveRegion(locationId);
        if (place?.GetInChildren<LocationSkinPreviewBehaviour>() is not { } preview) return false;
        Context.Popups.Open(
            new LocationSkinSelectionParameters(location, preview, onSkinSelected),
            PopupOptions.ForceFullscreen | PopupOptions.HideCoveredInstantly);
        return true;
    }

    void ShowDispatch(ITripTarget target, ScreenReturnMetadata? screenMetadata)
    {
        if (target.UnlocksAt <= Context.ServerTime) ScheduleOnNextTick(() => OpenDispatch(target, screenMetadata));
    }

    /// <summary>
    /// Opens the dispatch window, unless the job has been replaced or has ended in the meantime. If the time of the job's bonus begins with
    /// the player's first look, it begins now.
    /// </summary>
    void OpenDispatch(ITripTarget target, ScreenReturnMetadata? screenMetadata)
    {
        var job = target as JobData;
        if (job == null || Context.GetModel<IJobModel>().GetJobById(job.UniqueId) != null)
        {
            if (job?.CanBeActivated() == true) Context.ProcessCommand(new ActivateJobInput(job.JobLocationId));
            Context.Popups.Open(new TrainDispatchParameters(target), MetadataOf(screenMetadata), PopupOptions.HideCoveredInstantly);
        }
        else if (job.ContentCategoryId == ContentCategory.Guild)
            Log.Error($"Local job for guild job with id={job.UniqueId} not found!", nameof(LocationPresenter));
        else Context.Notifications.ShowTranslated("confirm.over");
    }

    bool IsJobLocationAvailable(JobLocationDefinition jobLocation)
    {
        if (Context.GetModel<IPlayerModel>().Level >= jobLocation.LevelFrom)
            return Context.GetModel<IUnlockedContentModel>().AreClaimed(jobLocation.UnlockedBy, out _);
        Context.Notifications.Show("GUI078".Translate(jobLocation.LevelFrom));
        return false;
    }

    static IPopupMetadata[] MetadataOf(ScreenReturnMetadata? screenMetadata) => screenMetadata == null ? [] : [screenMetadata];
}
