namespace Hollowmere.Ui;

/// <summary>
/// The train of the day. It arrives once a day, hands over what is in its wagons as the player earns it, and leaves when all are empty.
/// After the last day, the engine comes back alone and waits until the player claims the final reward.
/// </summary>
public sealed partial class FortuneTrainTab
{
    readonly List<FortuneTrainMilestoneView> _wagons = [];

    [Wire] UiRect _train = null!, _milestoneParent = null!;
    [Wire] FortuneTrainMilestoneView _milestonePrefab = null!;
    [Wire, Plays("Show Stand Hide", Reports = "OnShown OnHidden")] MotionGraph _locomotiveRivu = null!;
    [Wire] Button _skipArrivalButton = null!;

    MilestoneData? _shownDay;
    bool _isAlone, _isLeaving;

    protected override void WhenDisabled()
    {
        base.WhenDisabled();
        _locomotiveRivu.Stop();
        (_shownDay, _isAlone, _isLeaving) = (null, false, false);
    }

    /// <param name="day">The day whose train is shown; null for none.</param>
    /// <param name="isAlone">Whether the engine has no wagons.</param>
    void ShowTrain(MilestoneData? day, bool isAlone)
    {
        _train.SetActive(day != null);
        if (day != null && (day, isAlone) != (_shownDay, _isAlone)) Arrive(day, isAlone);
        (_shownDay, _isAlone) = (day, isAlone);
        if (day == null || isAlone) return;
        TryClaimAllMarks(day);
        var tooltip = new MilestoneTooltipHandler(Context, null);
        int doneTasks = ListOf(day)?.CountDoneTasks(Context.ServerTime) ?? 0;
        foreach (var (wagon, reward) in _wagons.Zip(day.RewardDefinitions)) wagon.Init(day, reward, doneTasks, tooltip);
        if (day.IsCollected) Depart();
    }

    void Arrive(MilestoneData day, bool isAlone)
    {
        Context.Pool.ReturnChildren(_milestonePrefab, _milestoneParent);
        _wagons.Clear();
        if (!isAlone) _wagons.AddRange(day.RewardDefinitions.Select(_ => Context.Pool.Retrieve(_milestonePrefab, _milestoneParent)!));
        var lastArrival = Context.Storage.Load(StorageKeys.FortuneTrainLastArrivalAt, DateTime.MinValue);
        bool wasSeenToday = !isAlone && lastArrival.Date >= Context.ServerTime.Date;
        Context.Storage.Save(StorageKeys.FortuneTrainLastArrivalAt, Context.ServerTime);
        _locomotiveRivu.StopAndSendEvent(wasSeenToday ? "Stand" : "Show");
        _skipArrivalButton.SetActive(!wasSeenToday);
    }

    void OnSkipArrivalClicked()
    {
        _locomotiveRivu.StopAndSendEvent("Stand");
        OnLocomotiveArrived();
    }

    void OnLocomotiveArrived() => _skipArrivalButton.SetActive(false);

    void TryClaimAllMarks(MilestoneData day)
    {
        for (int left = Milestones.CountUnclaimed(day.Id); left > 0; left--)
        {
            var (wagon, load) = (_wagons[day.ClaimedMilestoneLevel], day.NextToClaim!);
            Context.ProcessCommand(new CollectMilestoneCommandInput(day.Id));
            wagon.Unload(load);
        }
    }

    /// <summary>Lets the train leave after the event's end, once, with everything that was not unloaded in time.</summary>
    void OnEventEnded()
    {
        Context.Event.SaveSeenEvent(_event!.UniqueId, EventPresenter.HasSeenFortuneEnd);
        Depart();
    }

    void Depart()
    {
        _isLeaving = true;
        _skipArrivalButton.SetActive(false);                             // its click would stop the train for good
        _locomotiveRivu.StopAndSendEvent("Hide");
    }

    void OnLocomotiveDeparted()
    {
        _isLeaving = false;
        Refresh();
    }
}
