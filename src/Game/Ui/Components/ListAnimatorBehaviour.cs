namespace Hollowmere.Ui;

/// <summary>Lets the entries of a short list come and go one after another.</summary>
public sealed class ListAnimatorBehaviour : Behaviour
{
    [Wire] List<ListAnimatorItem> _items = [];

    /// <summary>From one entry to the next, and for each, in seconds.</summary>
    [Wire] float _stagger = 0.06f, _time = 0.2f;

    readonly List<ListAnimatorItem> _dynamicItems = [];
    readonly List<Tween> _tweens = [];

    public void FadeIn() => Fade(0, 1);
    public void FadeOut() => Fade(1, 0);

    /// <summary>All are seen at once.</summary>
    public void ResetItems()
    {
        Stop();
        foreach (var group in Groups()) group.Alpha = 1;
    }

    /// <summary>Comes after the entries of the template.</summary>
    public void AddDynamic(UiRect? target, bool retargetToChildren)
    {
        if (target.Alive() && !_dynamicItems.Exists(item => item.Transform == target))
            _dynamicItems.Add(new() { Transform = target, RetargetToChildren = retargetToChildren });
    }

    public void ClearDynamic() => _dynamicItems.Clear();

    protected override void WhenDisabled() => ResetItems();

    void Fade(float from, float to)
    {
        Stop();
        foreach (var group in Groups())
        {
            group.Alpha = from;
            _tweens.Add(Tween.Value(from, to, _time, alpha => group.Alpha = alpha).Delay(_tweens.Count * _stagger).On(group));
        }
    }

    void Stop()
    {
        foreach (var tween in _tweens) tween.Kill();
        _tweens.Clear();
    }

    IEnumerable<CanvasGroup> Groups() =>
        from item in _items.Concat(_dynamicItems)
        where item.Transform.Alive()
        from target in item.RetargetToChildren ? Enumerable.Range(0, item.Transform.Count).Select(i => item.Transform[i]) : [item.Transform]
        select target.Object.GetOrAddComponent<CanvasGroup>();
}

[Wire]
public sealed class ListAnimatorItem
{
    public UiRect Transform { get; internal set; } = null!;

    /// <summary>Its children come one by one, not it as a whole.</summary>
    public bool RetargetToChildren { get; internal set; }
}
