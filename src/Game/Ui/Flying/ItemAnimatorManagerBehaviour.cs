namespace Hollowmere.Ui;

/// <summary>The layer on which things fly, above all else.</summary>
public sealed class ItemAnimatorManagerBehaviour : ManagerBehaviourBase<ItemAnimatorManager>
{
    const int PrewarmInstanceCount = 10;

    /// <summary>Of an amount, with some air beside it.</summary>
    const float CharacterWidth = 22, AmountHeight = 60, AmountGap = 20;

    [Wire] ArticleAnimatorPanel _targetPanel = null!;
    [Wire] AnimatedItemView _animationItemPrefab = null!;
    [Wire] float _duration = 0.5f;

    /// <summary>Where the flights of that frame begin.</summary>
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

    /// <summary>A window that comes or goes takes counters along, also those to which something flies.</summary>
    public void FindTargets() => _targetsChanged = true;

    public void ShowWarehouseFullWarning(Vector3 targetPos) => _targetPanel.ShowWarehouseFullWarning(targetPos, _duration);

    /// <summary>What sets off together from one place, or from one row, stands side by side: amounts on each other cannot be read.</summary>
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

    /// <summary>The first flights find their views ready.</summary>
    protected override void WhenCreated()
    {
        base.WhenCreated();
        var views = Enumerable.Range(0, PrewarmInstanceCount).Select(_ => Context.Pool.Retrieve(_animationItemPrefab, Transform)!).ToList();
        foreach (var view in views) view.InitImages();
        Context.Pool.Return(views, _animationItemPrefab);
    }
}
