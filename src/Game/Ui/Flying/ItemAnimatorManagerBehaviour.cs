namespace Hollowmere.Ui;

/// <summary>The layer on which things fly, above all else.</summary>
public sealed class ItemAnimatorManagerBehaviour : ManagerBehaviourBase<ItemAnimatorManager>
{
    const int PrewarmInstanceCount = 10;

    /// <summary>The size of an amount's text, and the gap beside it.</summary>
    const float CharacterWidth = 22, AmountHeight = 60, AmountGap = 20;

    [Wire] ArticleAnimatorPanel _targetPanel = null!;
    [Wire] AnimatedItemView _animationItemPrefab = null!;
    [Wire] float _duration = 0.5f;

    /// <summary>Where the flights of the frame <see cref="_startFrame"/> begin.</summary>
    readonly List<(Vector3 Place, float Width)> _starts = [];
    int _startFrame;
    bool _targetsChanged;

    public float DefaultDuration => _duration;

    public void AnimateCollect(ItemAnimationData data)
    {
        float length = data.Duration > 0 ? data.Duration : _duration;
        if (data.ShowCount) data = data with { SourcePosition = MakeRoom(data.SourcePosition, data.Item.Amount) };
        var item = data.Item;
        if (item.Id == ItemCategory.Article && data.Target.IsGeneric())
            _targetPanel.AnimateArticleCount(
                new(item.Value, item.Amount), data.Target.GetTransform(item).Position, data.StartDelay, length);
        var view = Context.Pool.Retrieve(_animationItemPrefab, Transform)!;
        view.Init(data, length, () =>
        {
            Context.Pool.Return(view, _animationItemPrefab);
            TriggerEventAsync(new ItemAnimationEvents.OnFinished(data));
        });
        TriggerEventAsync(new ItemAnimationEvents.OnStarted(data));
    }

    public void EndFlights(AnimationTarget target)
    {
        using var loan = ListPool<AnimatedItemView>.Get(out var flights);
        GetAllInChildren(flights);
        foreach (var flight in flights) flight.EndAt(target);
    }

    /// <summary>
    /// Lets all flights look for their targets again. To be called when a popup opens or closes, since that shows and hides counters, even
    /// those to which something is flying.
    /// </summary>
    public void FindTargets() => _targetsChanged = true;

    public void ShowWarehouseFullWarning(Vector3 targetPos) => _targetPanel.ShowWarehouseFullWarning(targetPos, _duration);

    /// <summary>
    /// Moves the start of a flight beside those of the same frame and row, since amounts on top of each other can't be read.
    /// </summary>
    Vector3 MakeRoom(Vector3 from, int amount)
    {
        if (_startFrame != Clock.Frame) _starts.Clear();
        _startFrame = Clock.Frame;
        var place = Transform.ToLocal(from);
        float width = CharacterWidth * $"{amount:N0}x".Length + AmountGap;
        var taken = _starts.FindAll(other => Math.Abs(other.Place.Y - place.Y) < AmountHeight)
            .ConvertAll(other => (other.Place.X, Apart: (other.Width + width) / 2));
        place.X = taken.SelectMany(static other => new[] { other.X + other.Apart, other.X - other.Apart }).Prepend(place.X)
            .Where(x => taken.TrueForAll(other => Math.Abs(other.X - x) > other.Apart - 1))
            .MinBy(x => Math.Abs(x - place.X));
        _starts.Add((place, width));
        return Transform.ToWorld(place);
    }

    protected override void EveryFrame()
    {
        if (!_targetsChanged) return;
        _targetsChanged = false;
        using var loan = ListPool<AnimatedItemView>.Get(out var flights);
        GetAllInChildren(flights);
        foreach (var flight in flights) flight.FindTarget();
        _targetPanel.FindTarget();
    }

    /// <summary>Creates the views for the first flights in advance.</summary>
    protected override void WhenCreated()
    {
        base.WhenCreated();
        var views = Enumerable.Range(0, PrewarmInstanceCount).Select(_ => Context.Pool.Retrieve(_animationItemPrefab, Transform)!).ToList();
        foreach (var view in views) view.InitImages();
        Context.Pool.Return(views, _animationItemPrefab);
    }
}
