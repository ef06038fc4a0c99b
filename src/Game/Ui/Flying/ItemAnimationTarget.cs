namespace Hollowmere.Ui;

/// <summary>A target for the items that its template or its owner names.</summary>
public class ItemAnimationTarget : AnimationTarget
{
    readonly List<ItemAnimationData> _animatedItems = [];

    [Wire, Plays("Show Hide")] MotionGraph? _rivu;
    [Wire] bool _isGeneric;

    /// <summary>Whether the target appears with the first item that flies to it, and disappears with the last.</summary>
    [Wire] bool _showOnlyWhenAnimating;
    [Wire] List<CategoryItemsData> _handledItems = [];
    [Wire] List<TargetOverrideData> _targetOverrides = [];

    bool CanChangeVisibility => _showOnlyWhenAnimating && _animatedItems.Count == 0 && _rivu.Alive();

    public override Transform GetTransform(Item? item = null) => OverrideFor(item) ?? base.GetTransform(item);

    public override bool IsActive(Item item) => OverrideFor(item) is { } own ? Enabled && own.Object.ActiveInTree : base.IsActive(item);

    public override bool IsGeneric() => _isGeneric;

    /// <summary>Whether the item can land here. A category without ids stands for all of its items.</summary>
    public override bool IsHandled(Item item) => _handledItems.Find(data => data.Category == item.Id) is { } data
        && (data.HandledIds is [] or [0] || data.HandledIds.Contains(item.Value));

    public void SetHandledId(ItemCategory category, int handledId) => SetHandledIds(category, [handledId]);

    public void SetHandledIds(ItemCategory category, IEnumerable<int> handledIds)
    {
        var ids = GetOrCreate(category).HandledIds;
        ids.Clear();
        ids.AddRange(handledIds);
    }

    public void AddHandledIds(ItemCategory category, IEnumerable<int> handledIds) => GetOrCreate(category).HandledIds.AddRange(handledIds);

    public void ClearHandledIds(ItemCategory category) => _handledItems.Find(data => data.Category == category)?.HandledIds.Clear();

    public void Show() => Play("Show");
    public void Hide() => Play("Hide");

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        _animatedItems.Clear();
        RegisterEvent<ItemAnimationEvents.OnStarted>(OnStarted);
        RegisterEvent<ItemAnimationEvents.OnFinished>(OnFinished);
    }

    void Play(string motion)
    {
        if (CanChangeVisibility) _rivu!.Send(motion);
    }

    CategoryItemsData GetOrCreate(ItemCategory category)
    {
        if (_handledItems.Find(data => data.Category == category) is { } known) return known;
        var data = new CategoryItemsData(category);
        _handledItems.Add(data);
        return data;
    }

    UiRect? OverrideFor(Item? item) =>
        item is { } one ? _targetOverrides.Find(data => data.Category == one.Id && data.Id == one.Value)?.TargetOverride : null;

    void OnStarted(ItemAnimationEvents.OnStarted e)
    {
        if (e.Data.Target != this) return;
        Show();
        _animatedItems.Add(e.Data);
    }

    void OnFinished(ItemAnimationEvents.OnFinished e)
    {
        if (e.Data.Target != this) return;
        _animatedItems.Remove(e.Data);
        Hide();
    }

    [Wire]
    public sealed class CategoryItemsData
    {
        public CategoryItemsData() { }
        public CategoryItemsData(ItemCategory category) => Category = category;

        public ItemCategory Category { get; private set; }
        public List<int> HandledIds { get; private set; } = [];
    }

    /// <summary>An item that lands in another place than the others of this target.</summary>
    [Wire]
    public sealed class TargetOverrideData
    {
        public ItemCategory Category { get; private set; }
        public int Id { get; private set; }
        public UiRect? TargetOverride { get; private set; }
    }
}
