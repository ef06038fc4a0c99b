namespace Hollowmere.Ui;

/// <summary>A group of trains in the depot, below its heading. It scrolls with the other groups.</summary>
public class TrainsView : OrvelKestraBehavior<PresentationContext>, IPoolable
{
    [Wire] DynamicVirtualLayout<TrainItemParameters> _layout = new();
    [Wire] Text _headingText = null!, _countText = null!;

    /// <summary>Leads to where these trains work or come from.</summary>
    [Wire] ButtonBehaviour _wayButton = null!;

    public DynamicVirtualLayout<TrainItemParameters> Layout => _layout;

    /// <param name="way">The text and the action of the button; null for none.</param>
    public void Init(
        string? locaKey, IEnumerable<CompositeTrainData> trains, Func<CompositeTrainData, TrainItemParameters> createTrainViewParameters,
        (string LocaKey, Action Go)? way)
    {
        _layout.Init(Context.Pool);
        _layout.Set(trains.Select(createTrainViewParameters));
        _headingText.Value = locaKey?.Translate() ?? "";
        _countText.Value = $"{_layout.Count}";
        _wayButton.SetActive(way != null);
        if (way is var (text, go)) _wayButton.Init(go).SetContent(text.Translate());
    }

    public void OnRetrieveFromPool() { }
    public void OnReturnToPool() => _layout.Clear();
}

/// <summary>The trains on logistics tracks, which can't be sent elsewhere.</summary>
public sealed class LogisticsTrainsView : TrainsView
{
    public void Init(List<CompositeTrainData> trains, Func<CompositeTrainData, TrainItemParameters> createTrainViewParameters) =>
        Init("depot.tracks", trains, createTrainViewParameters, ("GLD219", OnLogisticsCenterClicked));

    void OnLogisticsCenterClicked() =>
        Context.Popups.Open(new LogisticsCenterParameters(TrackId: 0), PopupOptions.HideCoveredInstantly);
}

/// <summary>The trains of a running event, in its colour.</summary>
public sealed class EventTrainsView : TrainsView
{
    [Wire] Image _eventIcon = null!, _eventBar = null!;

    /// <param name="trains">The trains of all events.</param>
    public void Init(
        EventData running, List<CompositeTrainData> trains, Func<CompositeTrainData, TrainItemParameters> createTrainViewParameters)
    {
        var presentation = running.PresentationData;
        Init(presentation.WindowTitleLoca, trains.Where(one => one.Train!.Definition.ContentId == running.Id), createTrainViewParameters,
            ("depot.to_market", () => Context.ScreenNavigator.NavigateToEvent(running, EventTabs.Market, closeAll: false)));
        Context.Assets.LoadSprite(_eventIcon, presentation.HudSpriteId);
        _eventBar.Color = presentation.BackgroundColor;
    }
}
