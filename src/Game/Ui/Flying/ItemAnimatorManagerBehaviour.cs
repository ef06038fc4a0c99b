namespace Hollowmere.Ui;

/// <summary>The layer on which things fly, above all else.</summary>
public sealed class ItemAnimatorManagerBehaviour : ManagerBehaviourBase<ItemAnimatorManager>
{
    const int PrewarmInstanceCount = 10;

    [Wire] ArticleAnimatorPanel _targetPanel = null!;
    [Wire] AnimatedItemView _animationItemPrefab = null!;
    [Wire] float _duration = 0.5f;

    public float DefaultDuration => _duration;

    public void AnimateCollect(ItemAnimationData data)
    {
        float length = data.Duration > 0 ? data.Duration : _duration;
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

    /// <summary>The first flights find their views ready.</summary>
    protected override void WhenCreated()
    {
        base.WhenCreated();
        var views = Enumerable.Range(0, PrewarmInstanceCount).Select(_ => Context.Pool.Retrieve(_animationItemPrefab, Transform)!).ToList();
        foreach (var view in views) view.InitImages();
        Context.Pool.Return(views, _animationItemPrefab);
    }
}
