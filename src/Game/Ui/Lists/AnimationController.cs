namespace Utils.Layout.VirtualLayout.Animations;

/// <summary>What of an item is being animated now.</summary>
public sealed class ElementAnimationData(UiRect target)
{
    public bool IsAnimating { get; set; }

    /// <summary>It follows its place by itself: the list leaves it alone.</summary>
    public bool IsAnimatingPosition { get; set; }

    /// <summary>It has been seen at its place; only then can it glide to another one.</summary>
    public bool IsPlaced { get; set; }

    /// <summary>It goes to another place of another row: it would fly through those between.</summary>
    public bool ChangesRow { get; set; }

    /// <summary>An empty rectangle in the content that stands where the item shall be.</summary>
    public UiRect Target { get; } = target;

    /// <summary>Among those that are seen, when it was shown.</summary>
    public int Index { get; set; }

    public void Reset() => IsAnimating = IsAnimatingPosition = IsPlaced = ChangesRow = false;
}

public interface IAnimationsHandler
{
    void OnRemoveAnimationFinished(ElementAnimationData data);
}

/// <summary>Beside what shows an item: moves it when it comes, goes or gets another place.</summary>
public abstract class AnimationController : Behaviour
{
    protected IAnimationsHandler? Handler { get; private set; }
    protected ElementAnimationData? Data { get; private set; }

    public virtual void Init(IAnimationsHandler handler, ElementAnimationData data) => (Handler, Data) = (handler, data);
    public virtual void Clear() => (Handler, Data) = (null, null);
    public virtual void OnAdded() { }

    /// <param name="closesUp">Others leave their rows, and would be run over by what follows at once.</param>
    public virtual void OnReordered(bool closesUp) { }

    public virtual void OnRemoved() { }
    public virtual void Stop() { }
}
