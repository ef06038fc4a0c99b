namespace Hollowmere.Ui;

public enum InteractionFilterType
{
    Custom, Location, Factory, ShopElement, CityShopElement, TabButton, CityParcel, StationBuilding, BoostShop, LogisticsCenter,
}

/// <summary>
/// Finds the object that the actions of its step work on. If it can't be reached for too long, the lesson is skipped, so that the player
/// isn't stuck.
/// </summary>
public sealed class ReferencableTutorialObject : OrvelKestraBehavior<PresentationContext>
{
    /// <summary>How long a marker may be out of sight before the camera goes to it, in seconds.</summary>
    const float LookAfter = 1;

    [Wire] InteractionFilterType _interactionFilter;

    /// <summary>
    /// The id of the place, factory, container offer, row or parcel. For objects with the same reference: the index of the one that is
    /// meant, counted row by row from the top left.
    /// </summary>
    [Wire] int _targetId;

    /// <summary>The <c>ref</c> of the object in its template, or the id of a tab.</summary>
    [Wire] ReferencableGameObject _reference;

    /// <summary>
    /// How long the object may be out of reach before the lesson is skipped, in seconds. The time during speeches doesn't count.
    /// </summary>
    [Wire] float _patience = 10;

    SceneObject? _found;
    float _missedFor;

    StationScreen? Station => Context.Screens.GetSpecificScreen<StationScreen>();

    /// <summary>
    /// Returns the object; null while it doesn't exist, or is covered by a popup or by the curtain that hides a change of screens.
    /// </summary>
    /// <param name="whileOpening">Whether it may be in a popup that is still opening, where the player can already click it.</param>
    public SceneObject? GetReferencedObject(bool whileOpening = false)
    {
        if (!_found.Alive() || !IsInReach(_found, whileOpening)) _found = Find(whileOpening);
        if (!_found.Alive() || !IsInReach(_found, whileOpening)) return null;
        ScrollTo(_found);
        return _found;
    }

    protected override void WhenEnabled() => (_found, _missedFor) = (null, 0);

    protected override void EveryFrame()
    {
        _missedFor = GetReferencedObject() != null || Context.Popups.Peek() is DialoguePopup ? 0 : _missedFor + Clock.Delta;
        if (_missedFor > LookAfter) LookAtMarker();
        if (_missedFor < _patience) return;
        Log.Warning(
            $"Step {Object.Path} has waited in vain for {_interactionFilter} '{_reference.ReferenceGuid}' {_targetId}.",
            TutorialManager.LogTag);
        GetInParents<TutorialSequenceBehaviour>()!.Skip();
    }

    /// <summary>Brings a marker back into sight when the player has zoomed in elsewhere, or has dragged the map away before.</summary>
    void LookAtMarker()
    {
        if (Pointer.Down || Context.Screens.IsCurtainShown || !Context.Popups.IsEmpty()) return;
        var marker = Find() ?? _reference.FindShown().FirstOrDefault();
        if (marker == null || Context.Markers.ActiveBehaviour?.FindThing(marker) is not { } thing) return;
        if (Context.Screens.GetActiveScreens<IWorldScreen>().FirstOrDefault()?.MainCamera is { } camera
            && !(camera.IsFollowing && camera.FollowObject == thing)) camera.StartFollowing(thing, CameraFollowOptions.None);
    }

    /// <summary>
    /// Whether the object is on the screen. For the rows of a list, it is enough that the list is: they can be scrolled to. A new marker
    /// has no place yet.
    /// </summary>
    static bool IsOnScreen(SceneObject target) => target.ActiveInTree && target.Get<Marker>() is not { Presence: 0 }
        && ((target.GetInParents<ScrollView>()?.Viewport ?? target.Rect) is not { } rect
            || new Rect(default, Device.Size).Contains(HudArea.BoundsOf(rect).Center));

    static void ScrollTo(SceneObject target)
    {
        if (target.Rect is { } rect && target.GetInParents<ScrollView>() is { Dragging: false } list
            && !HudArea.BoundsOf(list.Viewport).Contains(HudArea.BoundsOf(rect).Center)) list.Reveal(rect);
    }

    bool IsInReach(SceneObject target, bool whileOpening) =>
        IsOnScreen(target) && !Context.Screens.IsCurtainDown && Context.Popups.Peek() switch
        {
            null => true,
            { State: PopupState.Opening } when !whileOpening => false,
            { State: PopupState.Opening or PopupState.Open } top => target.GetInParents<Popup>() == top,
            _ => false,
        };

    SceneObject? Find(bool whileOpening = false) => _interactionFilter switch
    {
        InteractionFilterType.Custom => FindCustom(whileOpening),
        InteractionFilterType.Location => (FindLocation() as LocalMapLocationBehaviour)?.ShownMarker?.Object,
        InteractionFilterType.Factory => Station?.GetFactory(_targetId)?.Object,
        InteractionFilterType.ShopElement =>
            Context.Popups.Get<ShopPopup>()?.GetOffer(ShopCategory.Container, _targetId)?.GetInChildren<BuyButtonBehaviour>()?.Object,
        InteractionFilterType.CityShopElement => Context.City.FindShopObjectForTutorialById(_targetId),
        InteractionFilterType.TabButton =>
            Context.Popups.GetAll(fromTop: true).OfType<ITabbedPopup>().FirstOrDefault()?.GetButton(_reference.ReferenceGuid),
        InteractionFilterType.CityParcel => Context.City.ActiveBehaviour?.GetParcelTransform(_targetId)?.Object,
        InteractionFilterType.StationBuilding => MarkerOver(
            Context.Screens.GetSpecificScreen<LocalMapWorldScreenBehaviour>()?.GetTransformOfStationBuildingInActiveRegion()),
        InteractionFilterType.BoostShop => MarkerOver(Station?.BoostShop),
        _ => MarkerOver(Station?.LogisticsCenter),
    };

    SceneObject? MarkerOver(Transform? building) =>
        building.Alive() ? Context.Markers.ActiveBehaviour?.Find(building)?.Object : null;

    LocalMapLocationBehaviour? FindLocation() => Context.ScreenNavigator.IsStationScreenActive()
        ? Station?.GetLocation(_targetId)
        : Context.Screens.GetSpecificScreen<LocalMapWorldScreenBehaviour>()?.GetLocationByLocationIdInActiveRegion(_targetId);

    SceneObject? FindCustom(bool whileOpening) => _reference.FindShown().Where(one => IsInReach(one, whileOpening))
        .OrderBy(static one => (-MathF.Round(one.Transform.Position.Y), one.Transform.Position.X))
        .ElementAtOrDefault(_targetId);
}
