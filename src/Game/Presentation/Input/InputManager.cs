namespace Hollowmere.Presentation;

/// <summary>Decides whether the player's input is meant for the world.</summary>
public sealed class InputManager : ManagerBase<InputManagerBehaviour>
{
    public const float ClickTresholdPercent = 0.02f;

    /// <summary>The distance in pixels from which a press counts as a drag.</summary>
    public static float ClickTreshold => Device.Size.X * ClickTresholdPercent;

    bool IsWorldFree => !IsCinematicPlaying() && IsAllPopupsClosed();

    /// <summary>Restricts input to one object and its children; null lifts the restriction.</summary>
    /// <param name="reaction">Called after a click on the object.</param>
    public void FilterInteraction(SceneObject? go, Action? reaction = null)
    {
        if (ActiveBehaviour.Alive()) ActiveBehaviour.FilterInteraction(go, reaction);
    }

    public void DisableUserInteractions() => FilterInteraction(ActiveBehaviour?.Object);
    public void EnableUserInteractions() => FilterInteraction(null);
    public bool IsInteractionFilterActive() => ActiveBehaviour?.IsInteractionFilterActive() == true;

    /// <summary>
    /// Whether the player can't drag the map, because what a lesson points at has to stay in view. While the lesson only waits for
    /// something, they can look around.
    /// </summary>
    public bool IsMapHeld() => IsInteractionFilterActive() && Context.Tutorial.ActiveInstance?.IsWaiting != true;

    /// <summary>Whether a click on an object in the world counts: not after a drag, nor on the interface.</summary>
    public bool IsWorldObjectSelectable(PointerEvent eventData) =>
        Vector2.Distance(eventData.PressPosition, eventData.Position) < ClickTreshold && IsWorldObjectSelectable();

    public bool IsWorldObjectSelectable() => IsCameraMovable() && !IsReleaseOverUi();

    /// <summary>Whether a click on a marker counts. The pointer has hit the marker itself, so the interface needs no check.</summary>
    public bool IsMarkerSelectable() => IsWorldFree;

    public bool IsCinematicPlaying() => CinematicCamera.IsPlaying;
    public bool IsAllPopupsClosed() => !Context.Popups.BlocksCamera;
    public bool IsTouchJustBegan() => Pointer.Began;
    public bool IsTouchJustEnded() => Pointer.Ended;
    public bool IsTouchOverUi() => IsTouchJustBegan() && IsOverUi();
    public bool IsReleaseOverUi() => IsTouchJustEnded() && Focus.Selected?.Rect != null;
    public bool IsCameraMovable() => IsWorldFree && !IsTouchOverUi();

    /// <summary>Whether the pointer is over the interface. Markers belong to the world, which can be dragged by them too.</summary>
    public static bool IsOverUi() => Pointer.OverInterface && Pointer.Target?.GetInParents<Marker>() == null;
}

public sealed partial class PresentationContext
{
    public InputManager Input => GetManager<InputManager>()!;
}
