namespace Utils.Layout.VirtualLayout.Animations;

/// <summary>The state of an item's animations.</summary>
public sealed class ElementAnimationData(UiRect target)
{
    public bool IsAnimating { get; set; }

    /// <summary>Whether an animation moves the item to its place; until it has ended, the list doesn't set the position.</summary>
    public bool IsAnimatingPosition { get; set; }

    /// <summary>Whether the item has already been visible at its place; only then can it glide to another one.</summary>
    public bool IsPlaced { get; set; }

    /// <summary>Whether the item moves to another row and another column; if it glided, it would fly across the items between.</summary>
    public bool ChangesRow { get; set; }

    /// <summary>An empty rectangle in the content that stands where the item shall be.</summary>
    public UiRect Target { get; } = target;

    /// <summary>The item's index among those that came into view in the same frame.</summary>
    public int Index { get; set; }

    public void Reset() => IsAnimating = IsAnimatingPosition = IsPlaced = ChangesRow = false;
}

public interface IAnimationsHandler
{
    void OnRemoveAnimationFinished(ElementAnimationData data);
}

/// <summary>A component next to an item's visual that animates it when the item is added, removed or moved.</summary>
public abstract class AnimationController : Behaviour
{
    protected IAnimationsHandler? Handler { get; private set; }
    protected ElementAnimationData? Data { get; private set; }

    public virtual void Init(IAnimationsHandler handler, ElementAnimationData data) => (Handler, Data) = (handler, data);
    public virtual void Clear() => (Handler, Data) = (null, null);
    public virtual void OnAdded() { }

    /// <param name="closesUp">
    /// Whether other items change rows at the same time. This item then starts a little later, since it would run over them otherwise.
    /// </param>
    public virtual void OnReordered(bool closesUp) { }

    public virtual void OnRemoved() { }
    public virtual void Stop() { }
}
