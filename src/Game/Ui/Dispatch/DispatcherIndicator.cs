namespace Hollowmere.Ui;

/// <summary>Shows how many trains are out, how many can be out at once, and when the next one will be back.</summary>
public sealed class DispatcherIndicator : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Text _countText = null!;
    [Wire] CountdownBehaviour? _timeText;
    [Wire] Image? _timeIcon;
    [Wire] Image? _dispatcherImage;
    [Wire] DispatcherIndicatorSettings _settings = null!;

    /// <summary>The content category of all trips that share these dispatchers.</summary>
    int _category;

    public void Init(int contentCategory)
    {
        _category = Context.Definitions.Get<ContentCategoryDefinition>(contentCategory).ReferenceCategoryId;
        if (_dispatcherImage != null) _dispatcherImage.Sprite = _settings.GetSprite(_category);
        Tick();
        Schedule(Tick, 1, 1);
    }

    public void Stop() => Unschedule(Tick);

    void Tick()
    {
        var trains = Context.GetModel<ITrainModel>();
        int busy = trains.CountEnRoute(_category), all = Context.Dispatchers.CountAll(_category);
        _countText.Value = $"{busy}/{all}";
        if (_timeText != null) ShowTime(trains, _timeText);
    }

    void ShowTime(ITrainModel trains, CountdownBehaviour time)
    {
        bool isBack = trains.CountWaitingForUnload(_category) > 0;
        var next = isBack ? null : trains.GetEarliestArrival(_category, out _);
        _timeIcon.SetActiveSafe(next != null);
        if (next != null)
        {
            time.Init(trains.GetRoute(next.InstanceId).ArrivalTime, "0s");
            return;
        }
        time.Stop();
        time.SetText((isBack ? "GUI004" : "GUI003").Translate());
    }
}
