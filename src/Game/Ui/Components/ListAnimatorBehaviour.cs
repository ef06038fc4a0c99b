namespace Hollowmere.Ui;

/// <summary>Fades the entries of a list in or out, one after another.</summary>
public sealed class ListAnimatorBehaviour : Behaviour
{
    [Wire] List<ListAnimatorItem> _items = [];

    /// <summary>The duration for all entries together, in seconds, so that a long list takes no longer than a short one.</summary>
    [Wire] float _time = 0.1f;

    readonly List<ListAnimatorItem> _dynamicItems = [];
    readonly List<CanvasGroup> _fading = [];
    Tween? _fade;

    public void FadeIn() => Fade(0, 1);
    public void FadeOut() => Fade(1, 0);

    /// <summary>
    /// Ends the fade and shows all entries, also those that have returned to their pool meanwhile: other views will use them.
    /// </summary>
    public void ResetItems()
    {
        _fade?.Kill();
        foreach (var group in _fading) group.Alpha = 1;
        _fading.Clear();
    }

    /// <summary>Adds an entry after those of the template.</summary>
    public void AddDynamic(UiRect? target, bool retargetToChildren)
    {
        if (target.Alive() && !_dynamicItems.Exists(item => item.Transform == target))
            _dynamicItems.Add(new() { Transform = target, RetargetToChildren = retargetToChildren });
    }

    public void ClearDynamic() => _dynamicItems.Clear();

    protected override void WhenDisabled() => ResetItems();

    void Fade(float from, float to)
    {
        ResetItems();
        _fading.AddRange(Groups());
        Show(from, to, 0);
        _fade = Tween.Value(0, 1, _time, at => Show(from, to, at)).On(this);
    }

    /// <summary>Sets how far the entries have faded. Each of them takes half of the total time.</summary>
    void Show(float from, float to, float at)
    {
        for (int i = 0; i < _fading.Count; i++)
            _fading[i].Alpha = float.Lerp(from, to, Math.Clamp(2 * at - (float)i / _fading.Count, 0, 1));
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

    /// <summary>Whether its children fade one by one, instead of the object as a whole.</summary>
    public bool RetargetToChildren { get; internal set; }
}
