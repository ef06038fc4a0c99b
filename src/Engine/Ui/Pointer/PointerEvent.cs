namespace Engine;

/// <summary>What the pointer does. Positions are window pixels from the lower left corner.</summary>
public sealed class PointerEvent
{
    public Vector2 Position { get; internal set; }
    public Vector2 PressPosition { get; internal set; }

    /// <summary>The movement since the last frame.</summary>
    public Vector2 Delta { get; internal set; }

    /// <summary>The movement of the wheel.</summary>
    public Vector2 Scroll { get; internal set; }

    /// <summary>The objects under the pointer, the nearest first, then those above it in the tree.</summary>
    public List<SceneObject> Hovered { get; } = [];

    /// <summary>What the pointer meets first.</summary>
    public SceneObject? Target { get; internal set; }

    /// <summary>What was pressed.</summary>
    public SceneObject? Pressed { get; internal set; }

    /// <summary>What is dragged.</summary>
    public SceneObject? Dragged { get; internal set; }
    public bool Dragging { get; internal set; }

    /// <summary>The object that has the keyboard focus.</summary>
    public SceneObject? Selected => Focus.Selected;

    /// <summary>Makes sure that this press doesn't become a click.</summary>
    public void CancelClick() => Clickable = false;

    /// <summary>Whether releasing the button now is a click.</summary>
    public bool Clickable { get; internal set; }
}

public interface IPointerDown { void OnPointerDown(PointerEvent e); }
public interface IPointerUp { void OnPointerUp(PointerEvent e); }
public interface IPointerClick { void OnPointerClick(PointerEvent e); }
public interface IPointerEnter { void OnPointerEnter(PointerEvent e); }
public interface IPointerExit { void OnPointerExit(PointerEvent e); }

/// <summary>Called on a press, before it is known whether that becomes a drag.</summary>
public interface IDragPrepare { void OnPrepareDrag(PointerEvent e); }
public interface IDragBegin { void OnBeginDrag(PointerEvent e); }
public interface IDrag { void OnDrag(PointerEvent e); }
public interface IDragEnd { void OnEndDrag(PointerEvent e); }

/// <summary>Called when something that was dragged is dropped on this object.</summary>
public interface IDrop { void OnDrop(PointerEvent e); }
public interface IScroll { void OnScroll(PointerEvent e); }

/// <summary>Called when the object gets or loses the keyboard focus.</summary>
public interface ISelect
{
    void OnSelect();
    void OnDeselect();
}

/// <summary>Called when Return is pressed while the object has the keyboard focus.</summary>
public interface ISubmit { void OnSubmit(); }
