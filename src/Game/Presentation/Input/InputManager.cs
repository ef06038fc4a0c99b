namespace Hollowmere.Presentation;

/// <summary>Decides whether what the hands do is meant for the world.</summary>
public sealed class InputManager : ManagerBase<InputManagerBehaviour>
{
    public const float ClickTresholdPercent = 0.02f;

    /// <summary>From this distance on a press has become a drag.</summary>
    public float ClickTreshold => Device.Size.X * ClickTresholdPercent;

    bool IsWorldFree => !IsCinematicPlaying() && IsAllPopupsClosed();

    /// <summary>Only one object and what is on it answers from now on; without one everything does.</summary>
    /// <param name="go">The object.</param>
    /// <param name="reaction">After a click on it.</param>
    public void FilterInteraction(SceneObject? go, Action? reaction = null)
    {
        if (ActiveBehaviour.Alive()) ActiveBehaviour.FilterInteraction(go, reaction);
    }

    public void DisableUserInteractions() => FilterInteraction(ActiveBehaviour?.Object);
    public void EnableUserInteractions() => FilterInteraction(null);
    public bool IsInteractionFilterActive() => Pointer.Only != null;

    /// <summary>Whether a click on something in the world was meant as one.</summary>
    public bool IsWorldObjectSelectable(PointerEvent eventData) =>
        Vector2.Distance(eventData.PressPosition, eventData.Position) < ClickTreshold && IsWorldObjectSelectable();

    public bool IsWorldObjectSelectable() => IsCameraMovable() && !IsReleaseOverUi();

    /// <summary>The same for a marker over it, which the pointer has found itself.</summary>
    public bool IsMarkerSelectable() => IsWorldFree;

    public bool IsCinematicPlaying() => CinematicCamera.IsPlaying;
    public bool IsAllPopupsClosed() => !Context.Popups.HoldsWorld;
    public bool IsTouchOverUi() => Pointer.Began && IsOverUi();
    public bool IsReleaseOverUi() => Pointer.Ended && Focus.Selected?.Rect != null;
    public bool IsCameraMovable() => IsWorldFree && !IsTouchOverUi();

    /// <summary>Markers belong to the world: it can be dragged by them too.</summary>
    public static bool IsOverUi() => Pointer.OverInterface && Pointer.Target?.GetInParents<Marker>() == null;
}

public sealed partial class PresentationContext
{
    public InputManager Input => GetManager<InputManager>()!;
}
