namespace Hollowmere.Ui;

/// <summary>A place of the quest map as a card.</summary>
public sealed class QuestSpotView : OrvelKestraBehavior<PresentationContext>
{
    [Wire] StateMachineComponent _looks = null!;
    [Wire] Text _headerText = null!, _levelText = null!;
    [Wire] Image _locationImage = null!, _rewardImage = null!;
    [Wire] ProgressBarFillAmountComponent _progressBar = null!;
    [Wire] GameNotificationBehaviour _notification = null!;
    [Wire] CountdownBehaviour _countdown = null!;
    [Wire] Button _button = null!;
    [Wire] SpotAnimationHandler _animationHandler = null!;

    SpotData _spot = null!;

    public void Init(SpotData spot)
    {
        _spot = spot;
        _notification.SetIdentifier(QuestMapPresenter.EncodeClaimableSpotNotification(spot));
        _button.SetOnClickListener(() => TriggerEventAsync(new MapPresentationEvents.OnMapSpotSelected(spot.Map.Definition.Id, spot.Id)));
        _animationHandler.OnSpotDeselected();
        Refresh();
    }

    public void Refresh()
    {
        var spot = QuestSpot.Of(_spot, Context)!;
        _headerText.Value = spot.Name;
        Context.Assets.LoadSprite(_locationImage, spot.SpriteId);
        spot.ShowReward(_rewardImage);
        _progressBar.SetProgress(spot.Progress.Progress, spot.Progress.MaxProgress);
        _countdown.Stop();
        _levelText.Value = spot.Obstacle;
        if (spot.OpensAt is { } time)
        {
            _countdown.Init(time);
            ScheduleOnce(Refresh, time - Context.ServerTime);
        }
        _animationHandler.Init(spot, isOpen => ShowState(spot, isOpen));
    }

    protected override void WhenEnabled()
    {
        RegisterEvent<MapPresentationEvents.OnMapSpotSelected>(OnSelected);
        RegisterEvent<MapPresentationEvents.OnMapSpotDeselected>(OnDeselected);
        RegisterEvent<MapEvents.OnSpotResolved>(OnResolved);
    }

    /// <summary>Shows the state of a place. An open one still looks locked until the player has seen how it opens.</summary>
    void ShowState(QuestSpot spot, bool isOpen)
    {
        _locationImage.Effect = isOpen || spot.IsSecret ? UiLook.Plain : UiLook.Gray;
        _looks.SetState("Plain");
        _looks.SetState(spot switch
        {
            { IsSecret: true } => "Secret",
            _ when !isOpen => "Locked",
            { IsClaimable: true } => "Claimable",
            { Progress.IsFinished: true } => "Done",
            _ => "Open",
        });
    }

    bool IsMine(string mapId, int spotId) => spotId == _spot.Id && mapId == _spot.Map.Definition.Id;

    void OnSelected(MapPresentationEvents.OnMapSpotSelected e)
    {
        if (IsMine(e.MapId, e.SpotId)) _animationHandler.OnSpotSelected();
    }

    void OnDeselected(MapPresentationEvents.OnMapSpotDeselected e)
    {
        if (IsMine(e.MapId, e.SpotId)) _animationHandler.OnSpotDeselected();
    }

    void OnResolved(MapEvents.OnSpotResolved e)
    {
        if (IsMine(e.MapId, e.SpotId)) Refresh();
    }
}
