namespace Hollowmere.Ui;

/// <summary>
/// Shows how many dispatchers are busy, and the player's gems. Without a suitable train, it also shows the keys, which pay for containers.
/// </summary>
public sealed class DispatchIndicatorsPanel : OrvelKestraBehavior<PresentationContext>
{
    [Wire] DispatcherRow _dispatchers = null!;
    [Wire] ArticlePanel _keysPanel = null!;
    [Wire] ArticlePanel _gemsPanel = null!;
    [Wire] ConsumableView _doublePoints = null!;

    ITripTarget? _tripTarget;

    public void Init(ITripTarget target)
    {
        _tripTarget = target;
        ShowDispatchers();
        bool showsKeys = target.IsTrainLocked(Context);
        _keysPanel.SetActive(showsKeys);
        if (showsKeys) _keysPanel.Init(Articles.Keys);
        _gemsPanel.Init(Articles.Gems);
        _doublePoints.ShowDoublePoints(target is JobData job && !showsKeys ? [job.Reward] : []);
    }

    /// <summary>
    /// Updates the dispatchers whenever they change. This isn't done in <see cref="Init"/>, since that isn't called each time the popup is
    /// shown again.
    /// </summary>
    protected override void WhenEnabled()
    {
        RegisterEvent<TrainEvents.ITrainTripEvent>(_ => ShowDispatchers());
        RegisterEvent<DispatcherEvents.OnDispatcherChanged>(_ => ShowDispatchers());
        ShowDispatchers();
    }

    void ShowDispatchers()
    {
        if (_tripTarget != null) _dispatchers.Show(_tripTarget.GetDispatcherCategory(Context));
    }
}

/// <summary>Shown when every dispatcher is busy, and a train could leave for the target with another one.</summary>
public sealed class MissingDispatchersPanel : OrvelKestraBehavior<PresentationContext>
{
    [Wire] ButtonBehaviour _dispatchersButton = null!;
    [Wire] UiRect _free = null!;

    public void Init(ITripTarget target, TrainDispatchError error)
    {
        int category = target.GetDispatcherCategory(Context);
        this.SetActive(error == TrainDispatchError.TrainSlotsFull && Context.Dispatchers.CanHireFor(target));
        _free.SetActive(Context.Dispatchers.FindFree(category) != null);
        _dispatchersButton.Init(() => Context.ScreenNavigator.ToDispatchers(category));
    }
}

/// <summary>Leads to the trains that the target admits.</summary>
public sealed class TrainDepotPanel : OrvelKestraBehavior<PresentationContext>
{
    [Wire] ButtonBehaviour _depotButton = null!;

    public void Init(ITripTarget target) => _depotButton.Init(() => OnDepotClicked(target));

    void OnDepotClicked(ITripTarget target)
    {
        var filter = TrainFilter.Empty;
        int region = 0, current = Context.GetModel<IPlayerModel>().Region?.Ordering ?? 0;
        foreach (var requirement in target.Requirements)
        {
            int bit = 1 << requirement.Value;
            if (requirement.Type == TrainRequirement.Rarity) filter.Rarity |= bit;
            else if (requirement.Type == TrainRequirement.Era) filter.Era |= bit;
            else if (requirement.Type == TrainRequirement.ContentCategory) filter.ContentCategory |= bit;
            else if (requirement.Type == TrainRequirement.Region) region = requirement.Value;
            else if (requirement.Type == TrainRequirement.RelativeRegion) region = current + requirement.Value;
        }
        if (region == 0) region = FindRegionOfBestTrain(target);
        Context.Popups.Open(new DepotPopupParameters(region, filter, target), ScreenReturnHandler.Create(Context, UseTransition.No));
    }

    /// <summary>
    /// Returns the region of the train that would carry most to a target that admits trains of all regions, or 0 if no train is suitable.
    /// Trains that can go now come first.
    /// </summary>
    int FindRegionOfBestTrain(ITripTarget target)
    {
        var trains = Context.GetModel<ITrainModel>();
        return trains.GetSuitableTrainsForTripTarget(target, filterDispatchable: false, ordered: true)
            .MaxBy(train => trains.CanBeDispatched(train.InstanceId, Context.ServerTime))?.Region ?? 0;
    }
}
