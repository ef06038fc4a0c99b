namespace Hollowmere.Ui;

/// <summary>Draws attention to an object with the hand, the mask or a pulse, as long as the player can reach it.</summary>
public sealed class TutorialActionHighlightObject : TutorialActionBehaviourBase
{
    /// <summary>The lower part of the screen, as a share of its height, in which the hand points at objects from above.</summary>
    const float LowerEdge = 0.16f;

    /// <summary>
    /// How far from the middle of an object the hand points, to leave a button's name free: a share of the object's size, but for a large
    /// card at most a share of the window's height. Since names are wide, the distance to the side may be larger than the one above.
    /// </summary>
    const float Aside = 0.35f, FarthestAbove = 0.05f, FarthestBeside = 0.12f;

    public enum HighlightType { RectangularMask, HandGesture, HandDragGesture, AnimationOnly }

    [Wire] HighlightType _typeOfHighlight = HighlightType.HandGesture;

    /// <summary>What is highlighted, if that is not the step's object.</summary>
    [Wire] ReferencableTutorialObject? _objectToHighlight;

    /// <summary>Where the hand drags the object to.</summary>
    [Wire] ReferencableTutorialObject? _dragTargetObject;

    /// <summary>What the hand carries, its size, and how far it lies from the fingertip.</summary>
    [Wire] Sprite? _additionalSprite;
    [Wire] Vector2 _additionalSpriteSize = new(120), _additionalSpriteOffset;

    /// <summary>Where the hand lies; by default below the object, or above it at the lower edge of the screen.</summary>
    [Wire] TutorialHandBehavior.HandDirection? _handDirection;

    /// <summary>Moves the hand from its usual position, in units of a screen that is 1920 wide.</summary>
    [Wire] Vector2 _handOffset;

    /// <summary>Whether the hand is mirrored: across, so that it is the other hand, or along its fingers.</summary>
    [Wire] bool _flipX, _flipY;

    /// <summary>How much the object grows while it pulses, as a share of its size, and how long that takes, in seconds.</summary>
    [Wire] float _scale, _animationTime = 0.4f;

    /// <summary>How long the player may look for the object without help, in seconds. Later, the help appears at once.</summary>
    [Wire] float _delay;

    (Vector3 From, Vector3 To)? _drag;
    (SceneObject Object, Vector3 Scale, float Time)? _pulse;

    /// <summary>The step's filter. If there is one, everything except the object is darkened.</summary>
    TutorialActionInteractionFilter? Filter => Get<TutorialActionInteractionFilter>();

    public override void Activate() =>
        Overlay.TutorialHand.SetAdditionalSprite(_additionalSprite, _additionalSpriteSize, _additionalSpriteOffset);

    public override void Deactivate()
    {
        StopPulse();
        _drag = null;
        Overlay.TutorialHand.HideHand();
        Overlay.TutorialClickableMask.SetMask(null);
    }

    protected override void EveryFrameLate()
    {
        if ((_delay -= Clock.Delta) > 0) return;
        var found = _objectToHighlight == null ? Target : _objectToHighlight.GetReferencedObject();
        if (Filter is { IsAnswered: true } || found is not { } target || Pointer.Event.Dragged == target)
        {
            Deactivate();
            return;
        }
        bool isMasked = Filter != null || _typeOfHighlight == HighlightType.RectangularMask;
        if (isMasked && FaceOf(target) is { } face) Overlay.TutorialClickableMask.SetMask(face);
        if (_scale != 0) Pulse(target);
        // at what takes the click: the button of a card, or the card of a marker
        if (_typeOfHighlight == HighlightType.HandGesture)
            Point(target.GetInChildren<ButtonBehaviour>()?.Object ?? FaceOf(target)?.Object ?? target);
        else if (_typeOfHighlight == HighlightType.HandDragGesture && _dragTargetObject?.GetReferencedObject() is { } goal)
            Drag(GetMarkerScreenPos(target), GetMarkerScreenPos(goal));
    }

    void Point(SceneObject target)
    {
        var at = GetMarkerScreenPos(target);
        var direction = _handDirection
            ?? (at.Y < Device.Size.Y * LowerEdge ? TutorialHandBehavior.HandDirection.Top : TutorialHandBehavior.HandDirection.Bottom);
        var size = target.Rect is { } rect ? HudArea.BoundsOf(rect).Size : default;
        var aside = direction switch
        {
            TutorialHandBehavior.HandDirection.Top => Vector2.UnitY,
            TutorialHandBehavior.HandDirection.Bottom => -Vector2.UnitY,
            TutorialHandBehavior.HandDirection.Left => -Vector2.UnitX,
            _ => Vector2.UnitX,
        };
        aside = aside * Vector2.Min(size * Aside, new Vector2(FarthestBeside, FarthestAbove) * Device.Size.Y)
            + _handOffset * (Device.Size.X / Canvas.Reference.X);
        Overlay.TutorialHand.PointHandOnPosition(at + new Vector3(aside, 0), direction, _flipX, _flipY);
    }

    /// <summary>Lets the hand drag on without end, and from the beginning if one of the objects has moved.</summary>
    void Drag(Vector3 from, Vector3 to)
    {
        if (_drag == (from, to)) return;
        _drag = (from, to);
        Overlay.TutorialHand.DragHandOnPosition(from, to, int.MaxValue);
    }

    void Pulse(SceneObject target)
    {
        if (_pulse?.Object != target) StopPulse();
        var (_, scale, time) = _pulse ?? (target, target.Transform.LocalScale, 0);
        _pulse = (target, scale, time + Clock.Delta / _animationTime);
        target.Transform.LocalScale = scale * (1 + _scale * (1 - MathF.Cos(time * MathF.PI)) / 2);
    }

    void StopPulse()
    {
        if (_pulse is var (target, scale, _) && target.Alive()) target.Transform.LocalScale = scale;
        _pulse = null;
    }

    /// <summary>Returns where on the screen the hand points at an object of the interface or of the world.</summary>
    public static Vector3 GetMarkerScreenPos(SceneObject target) => target.Rect is { } rect
        ? new(HudArea.BoundsOf(rect).Center, 0)
        : (Camera.Main?.ToScreen(target.Transform.Position) ?? default) with { Z = 0 };
}

/// <summary>
/// Lets the player click only the step's object, and then goes to the next step. While there is no such object, nothing can be clicked,
/// except in a popup that has opened over it.
/// </summary>
public sealed class TutorialActionInteractionFilter : TutorialActionBehaviourBase
{
    SceneObject? _filteredTo;

    public bool IsAnswered { get; private set; }

    [Wire]
    public bool ProceedAfterInteraction { get; private set; } = true;

    SceneObject? Wanted =>
        IsAnswered || !ProceedAfterInteraction ? null : Get<ReferencableTutorialObject>()?.GetReferencedObject(whileOpening: true);

    public override void Activate()
    {
        IsAnswered = false;
        EveryFrame();
    }

    public override void Deactivate()
    {
        Log.Debug("Interaction filtered cleared", TutorialManager.LogTag);
        Context.Input.EnableUserInteractions();
    }

    protected override void EveryFrame()
    {
        if (Sequence.IsAnsweredAhead && Wanted is { } ahead) ClickAhead(ahead);
        var target = Wanted;
        if (target != null && target != _filteredTo)
            Log.Debug($"Interaction filtered to gameObject: '{target.Path}'", TutorialManager.LogTag);
        _filteredTo = target;
        bool isCovered = target == null && !IsAnswered && Get<ReferencableTutorialObject>() != null
            && Context.Popups.Peek() is { State: not PopupState.Opening };   // an opening one may hold what the step waits for
        Context.Input.FilterInteraction(isCovered ? null : target ?? Object, target == null ? null : OnInteraction);
    }

    void ClickAhead(SceneObject target)
    {
        Sequence.IsAnsweredAhead = false;
        if (TryClick(target)) OnInteraction();
    }

    void OnInteraction()
    {
        IsAnswered = true;
        ProceedToNextStep();
    }
}

/// <summary>Takes the player to a place, and goes to the next step when they are there.</summary>
public sealed class TutorialActionNavigateToScreen : TutorialActionBehaviourBase
{
    public enum NavigationAction
    {
        NavigateToPlayerStation, NavigateToRegion, NavigateToRegionByOrder, NavigateToRegionLocation, NavigateToRegionLocationNoZoom,
        NavigateToFactory, NavigateToStationBuilding, NavigateToDock, NavigateToMainStationBuilding, NavigateToBoostShop,
        NavigateToLogisticsCenter, NavigateToTrainRepair,
    }

    /// <summary>How long the camera takes to come to rest if the player sees it move, in seconds.</summary>
    const float Settling = 0.9f;

    [Wire] NavigationAction _action;

    /// <summary>The id of the region, place, factory or track, or the number of the region.</summary>
    [Wire] int _targetId;

    /// <summary>Whether the place, factory or shop opens, as if the player had clicked it.</summary>
    [Wire] bool _virtualClickOnTarget;

    public override void Activate()
    {
        var (navigator, from) = (Context.ScreenNavigator, Context.Screens.ActiveScreen);
        switch (_action)
        {
            case NavigationAction.NavigateToPlayerStation: navigator.NavigateToStation(); break;
            case NavigationAction.NavigateToRegion: navigator.NavigateToRegion(Context.Definitions.Get<RegionDefinition>(_targetId)); break;
            case NavigationAction.NavigateToRegionByOrder:
                navigator.NavigateToRegion(Context.Definitions.Get<RegionDefinition>()!.First(region => region.Ordering == _targetId));
                break;
            case NavigationAction.NavigateToRegionLocation:
                navigator.NavigateToLocation(
                    _targetId, _virtualClickOnTarget ? LocationParameters.OpenAndZoomIn : LocationParameters.ZoomIn);
                break;
            case NavigationAction.NavigateToRegionLocationNoZoom:
                navigator.NavigateToLocation(_targetId, _virtualClickOnTarget ? LocationParameters.OpenLocation : LocationParameters.None);
                break;
            case NavigationAction.NavigateToFactory: navigator.NavigateToFactory(_targetId, 0, _virtualClickOnTarget); break;
            case NavigationAction.NavigateToStationBuilding: navigator.NavigateToStationBuilding(); break;
            case NavigationAction.NavigateToDock: navigator.NavigateToDock(); break;
            case NavigationAction.NavigateToBoostShop: navigator.ToBoostShop(_virtualClickOnTarget); break;
            case NavigationAction.NavigateToLogisticsCenter: navigator.ToLogisticsCenter(_targetId, _virtualClickOnTarget); break;
            case NavigationAction.NavigateToTrainRepair: navigator.NavigateToTrainRepair(); break;
            default: navigator.NavigateToMainStationBuilding(); break;
        }
        Run(Arrive(from));
    }

    /// <summary>
    /// Moves the camera to the place's marker: that may be far from its place, and is what the player will click. Returns false while the
    /// region isn't shown.
    /// </summary>
    bool FrameMarker()
    {
        var region = Context.Screens.GetActiveScreens<LocalMapWorldScreenBehaviour>().FirstOrDefault();
        if (region?.GetLocationByLocationIdInActiveRegion(_targetId) is not LocalMapLocationBehaviour place) return false;
        region.MainCamera?.StartFollowing(place.Marker, CameraFollowOptions.None);
        region.MainCamera?.ZoomOut();
        return true;
    }

    IEnumerator<Wait> Arrive(ScreenEnum from)
    {
        yield return Wait.Frame;
        bool isSeen = !Context.Screens.IsCurtainShown && Context.Screens.ActiveScreen == from;
        if (_action == NavigationAction.NavigateToRegionLocationNoZoom)
            yield return Wait.Until(() => FrameMarker() || !Context.Screens.IsCurtainShown);
        yield return Wait.Until(() => !Context.Screens.IsCurtainDown);
        if (isSeen) yield return Wait.Seconds(Settling);
        ProceedToNextStep();
    }
}

/// <summary>The camera rides along with a train, at the station or in the region.</summary>
public sealed class TutorialActionTrainRide : TutorialActionBehaviourBase
{
    /// <summary>The kind of train; 0 for the one that was last sent out.</summary>
    [Wire] int _trainId;

    /// <summary>How long the train takes to its next stop at most, in seconds; 0 for as long as it needs.</summary>
    [Wire] float _arriveToDestinationInSec;
    [Wire] bool _zoomEnabled = true;

    /// <summary>Whether the ride goes on in the steps that follow.</summary>
    [Wire] bool _letTrainRideContinueAfter;

    StationTutorialTrainManager? Station =>
        Context.Screens.GetActiveScreens<StationScreen>().FirstOrDefault()?.GetInChildren<StationTutorialTrainManager>();

    CameraBehaviour? Rig => Context.Screens.GetActiveScreens<IWorldScreen>().FirstOrDefault()?.MainCamera;

    public override void Activate() => Run(Ride());

    public override void Deactivate()
    {
        if (!_letTrainRideContinueAfter) Rig?.StopFollowing();
    }

    IEnumerator<Wait> Ride()
    {
        yield return Wait.Until(() => Pivot() != null);
        if (_arriveToDestinationInSec > 0) Train()?.ArriveToStopPoint(_arriveToDestinationInSec);
        Rig?.StartFollowing(Pivot()!, _zoomEnabled ? CameraFollowOptions.ForceFullZoomIn : CameraFollowOptions.None);
    }

    Transform? Pivot() => Station is not { } station ? Train()?.MainPivot
        : (_trainId == 0 ? station.GetLastTrainEnRoute() : station.GetConvoys().FirstOrDefault(IsWanted))?.MarkerParent;

    bool IsWanted(ConvoyData convoy) => convoy.GetData<TrainData>()!.DefinitionId == _trainId;

    AITrainBehaviour? Train() => Context.Screens.GetSpecificScreen<LocalMapWorldScreenBehaviour>()?.GetInParents<WorldTrainsBehaviour>()
        ?.GetLastTrainOnTrip(_trainId)?.TrainInstance?.Get<AITrainBehaviour>();
}

/// <summary>Brings as many trains home as the player lacks, at once and for nothing.</summary>
public sealed class TutorialActionEnsureFreeTrain : TutorialActionBehaviourBase
{
    /// <summary>How many trains the player needs; 0 for as many as they can send at once.</summary>
    [Wire] int _freeTrainsRequired = 1;
    [Wire] int _contentCategory = ContentCategory.Regular;

    public override void Activate()
    {
        var trains = Context.GetModel<ITrainModel>();
        int slots = Context.GetModel<IDispatcherModel>().GetSlots(_contentCategory, Context.ServerTime);
        int most = Math.Min(trains.Count, slots);
        int needed = _freeTrainsRequired == 0 ? most : Math.Min(_freeTrainsRequired, most);
        int free = Math.Min(trains.CountDispatchable(_contentCategory), slots - trains.CountEnRoute(_contentCategory));
        List<TrainData> busy = [];
        trains.GetWaitingForUnload(busy, _contentCategory);
        trains.GetEnRoute(busy, _contentCategory);
        foreach (var train in busy.Take(needed - free))
            Context.ProcessCommand(new TutorialTrainSpeedUpInput(train.InstanceId, Sequence.SequenceId));
    }
}
