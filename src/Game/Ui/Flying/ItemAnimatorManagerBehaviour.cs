namespace Hollowmere.Ui;

/// <summary>The layer on which things fly, above all else.</summary>
public sealed class ItemAnimatorManagerBehaviour : ManagerBehaviourBase<ItemAnimatorManager>
{
    const int PrewarmInstanceCount = 10;

    /// <summary>What an amount takes beside the next one.</summary>
    const float AmountWidth = 150;

    [Wire] ArticleAnimatorPanel _targetPanel = null!;
    [Wire] AnimatedItemView _animationItemPrefab = null!;
    [Wire] float _duration = 0.5f;

    /// <summary>Where the last flight began, and how many did in that frame.</summary>
    (int Frame, Vector3 From, int Count) _start;

    public float DefaultDuration => _duration;

    public void AnimateCollect(ItemAnimationData data)
    {
        float length = data.Duration > 0 ? data.Duration : _duration;
        if (data.ShowCount) data = data with { SourcePosition = MakeRoom(data.SourcePosition) };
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

    public void ShowWarehouseFullWarning(Vector3 targetPos) => _targetPanel.ShowWarehouseFullWarning(targetPos, _duration);

    /// <summary>What sets off together from one place stands side by side: amounts on each other cannot be read.</summary>
    Vector3 MakeRoom(Vector3 from)
    {
        if ((Clock.Frame, from) != (_start.Frame, _start.From)) _start = (Clock.Frame, from, 0);
        int others = _start.Count++, steps = (others + 1) / 2;
        return Transform.ToWorld(Transform.ToLocal(from) + new Vector3(others % 2 == 0 ? -steps : steps, 0, 0) * AmountWidth);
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
