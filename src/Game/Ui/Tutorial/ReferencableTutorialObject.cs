namespace Hollowmere.Ui;

public enum InteractionFilterType
{
    Custom, Location, Factory, ShopElement, CityShopElement, TabButton, CityParcel, BoostShop, LogisticsCenter,
}

/// <summary>Names what the actions of its step work on. A step whose object stays away ends its lesson: nobody is left stuck.</summary>
public sealed class ReferencableTutorialObject : OrvelKestraBehavior<PresentationContext>
{
    readonly List<ReferencableBehaviour> _candidates = [];

    [Wire] InteractionFilterType _interactionFilter;

    /// <summary>
    /// Of the place, factory, container offer, row or parcel; among objects of one reference their number in the order of reading.
    /// </summary>
    [Wire] int _targetId;

    /// <summary>What a template calls it by <c>ref</c>, or the id of a page.</summary>
    [Wire] string _reference = "";

    /// <summary>Seconds. The time in which somebody speaks does not count.</summary>
    [Wire] float _patience = 10;

    SceneObject? _found;
    float _missedFor;

    StationReworkWorldScreenBehaviour? Station => Context.Screens.GetSpecificScreen<StationReworkWorldScreenBehaviour>();

    /// <summary>None while it is not there, or lies below a popup or the curtain.</summary>
    public SceneObject? GetReferencedObject()
    {
        if (!_found.Alive() || !IsInReach(_found)) _found = Find();
        if (!_found.Alive() || !IsInReach(_found)) return null;
        ScrollTo(_found);
        return _found;
    }

    protected override void WhenEnabled() => (_found, _missedFor) = (null, 0);

    protected override void EveryFrame()
    {
        _missedFor = GetReferencedObject() != null || Context.Popups.Peek() is DialoguePopup ? 0 : _missedFor + Clock.Delta;
        if (_missedFor < _patience) return;
        Log.Warning($"Step {Object.Path} has waited in vain for {_interactionFilter} '{_reference}' {_targetId}.", TutorialManager.LogTag);
        GetInParents<TutorialSequenceBehaviour>()!.Skip();
    }

    /// <summary>Whatever a list holds is there as soon as its list is.</summary>
    static bool IsOnScreen(SceneObject target) => target.ActiveInTree
        && ((target.GetInParents<ScrollView>()?.Viewport ?? target.Rect) is not { } rect
            || new Rect(default, Device.Size).Contains(HudArea.BoundsOf(rect).Center));

    static void ScrollTo(SceneObject target)
    {
        if (target.Rect is { } rect && target.GetInParents<ScrollView>() is { Dragging: false } list
            && !HudArea.BoundsOf(list.Viewport).Contains(HudArea.BoundsOf(rect).Center)) list.Reveal(rect);
    }

    bool IsInReach(SceneObject target) => IsOnScreen(target) && !Context.Screens.IsCurtainDown && Context.Popups.Peek() switch
    {
        null => true,
        var top => top.State == PopupState.Open && target.GetInParents<Popup>() == top,
    };

    SceneObject? Find() => _interactionFilter switch
    {
        InteractionFilterType.Custom => FindCustom(),
        InteractionFilterType.Location => (FindLocation() as LocalMapLocationBehaviour)?.ShownMarker?.Object,
        InteractionFilterType.Factory => Station?.GetFactory(_targetId)?.Object,
        InteractionFilterType.ShopElement =>
            Context.Popups.Get<ShopPopup>()?.GetOffer(ShopCategory.Container, _targetId)?.GetInChildren<BuyButtonBehaviour>()?.Object,
        InteractionFilterType.CityShopElement => Context.City.FindShopObjectForTutorialById(_targetId),
        InteractionFilterType.TabButton =>
            Context.Popups.GetAll(fromTop: true).OfType<ITabbedPopup>().FirstOrDefault()?.GetButton(_reference),
        InteractionFilterType.CityParcel => Context.City.ActiveBehaviour?.GetParcelTransform(_targetId)?.Object,
        InteractionFilterType.BoostShop => Station?.BoostShop?.Object,
        _ => Station?.LogisticsCenter?.Object,
    };

    LocalMapLocationBehaviour? FindLocation() => Context.ScreenNavigator.IsStationScreenActive()
        ? Station?.GetLocation(_targetId)
        : Context.Screens.GetSpecificScreen<LocalMapWorldScreenBehaviour>()?.GetLocationByLocationIdInActiveRegion(_targetId);

    SceneObject? FindCustom()
    {
        _candidates.Clear();
        Scenes.GetAll(_candidates);
        return _candidates.Where(one => one.GetReferenceGuid() == _reference && IsInReach(one.Object))
            .OrderBy(static one => (-MathF.Round(one.Transform.Position.Y), one.Transform.Position.X))
            .ElementAtOrDefault(_targetId)?.Object;
    }
}
