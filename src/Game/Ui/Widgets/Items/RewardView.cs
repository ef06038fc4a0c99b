namespace Hollowmere.Ui;

/// <summary>Shows all that a reward holds, each kind of thing by its own template and in its own place.</summary>
public class RewardView : OrvelKestraBehavior<PresentationContext>
{
    readonly List<ItemView> _elements = [];
    readonly Dictionary<Transform, int> _elementCountByParent = [];

    [Wire] RewardContent _visibleContent = RewardContent.All;
    [Wire] UiRect? _defaultElementsParent;
    [Wire] ItemView _defaultItemPrefab = null!;
    [Wire] UiRect? _defaultSeparatorPrefab;

    /// <summary>
    /// The template for the main item: the first visible one that isn't experience. With this template, the main item comes first.
    /// </summary>
    [Wire] ItemView? _mainItem;
    [Wire] List<ItemCategoryVisualizationData> _itemCategoryVisualizationData = [];
    [Wire] LayoutSizeFitter? _sizeFitter;

    /// <summary>Whether the view is scaled down if the reward is longer than its line, or higher than the room for its lines.</summary>
    [Wire] bool _shrinks;

    Reward _reward;

    /// <summary>How much larger the view is than its place, before it is scaled down.</summary>
    Vector2 _excess;

    public IReadOnlyList<ItemView> Elements => _elements;

    Transform DefaultParent => _defaultElementsParent ?? Transform;

    public void Init(Reward reward, Color? textColor = null, Color? backgroundColor = null)
    {
        Clear();
        _reward = reward;
        if (reward.IsEmpty()) return;
        var shown = reward.Where(IsShown);
        if (_mainItem != null && MainOf(shown) is var main) shown = shown.OrderByDescending(item => item == main);
        foreach (var item in shown) Add(item, textColor, backgroundColor);
        _sizeFitter?.RecalculateSize();
        Shrink();
    }

    public void Clear()
    {
        Return(DefaultParent, _defaultItemPrefab, _defaultSeparatorPrefab);
        Return(DefaultParent, _mainItem, null);
        foreach (var data in _itemCategoryVisualizationData)
        {
            Return(data.Parent ?? DefaultParent, data.ItemPrefab, data.SeparatorPrefab);
            foreach (var other in data.Overrides) Return(other.Parent, other.Prefab, null);
        }
        _elements.Clear();
        _elementCountByParent.Clear();
    }

    /// <summary>Shows the amounts that the player will really get, with boosts.</summary>
    public void Boostify()
    {
        foreach (var element in _elements) element.Boostify();
        Shrink();
    }

    /// <summary>Lets the items appear one after another. The template needs a <see cref="GroupOfItemsAnimComponent"/> beside this.</summary>
    public void Reveal() => Get<GroupOfItemsAnimComponent>()!.Play();

    /// <summary>Lets all articles fly to where they are counted, even those that are not shown here.</summary>
    public void AnimateArticles()
    {
        if (_reward.IsEmpty()) return;
        foreach (var item in _reward.Where(static item => item.Id == ItemCategory.Article))
        {
            if (_elements.Find(element => element.Item == item) is { } element) element.AnimateCollect();
            else Context.ItemAnimator.AnimateCollect(item);
        }
    }

    /// <summary>
    /// Lets everything that is shown fly to its counter, not only articles. For rewards that the player has already read here, so that no
    /// popup has to announce them.
    /// </summary>
    public void HandOver()
    {
        foreach (var element in _elements) element.AnimateCollect();
    }

    public bool Matches(ItemCategoryVisualizationData data, Item item) => data.ItemCategory == item.Id
        && (item.Id != ItemCategory.UnlockedContent || data.UnlockCategory == UnlockOf(item));

    bool IsShown(Item item) => ItemUtils.Contains(_visibleContent, item.Id)
        && !(item.Id == ItemCategory.UnlockedContent
            && UnlockOf(item) is UnlockedContentCategory.LogisticsTrack or UnlockedContentCategory.RewardPassDeluxeVisuals);

    UnlockedContentCategory UnlockOf(Item item) => Context.Definitions.Get<UnlockedContentDefinition>(item.Value).ContentCategory;

    static Item MainOf(IEnumerable<Item> items) =>
        items.FirstOrDefault(static one => one.Id != ItemCategory.Article || one.Value != Articles.Xp);

    void Add(Item item, Color? textColor, Color? backgroundColor)
    {
        var data = _itemCategoryVisualizationData.Find(one => Matches(one, item));
        var special = data?.Overrides.Find(one => one.ItemValue == item.Value && one.IsValid);
        var parent = special?.Parent ?? data?.Parent ?? DefaultParent;
        var separator = data == null ? _defaultSeparatorPrefab : data.SeparatorPrefab;
        int count = _elementCountByParent.GetValueOrDefault(parent);
        if (count > 0) Context.Pool.Retrieve(separator, parent);
        var usual = _mainItem != null && _elements.Count == 0 ? _mainItem : _defaultItemPrefab;
        var element = Context.Pool.Retrieve(special?.Prefab ?? data?.ItemPrefab ?? usual, parent)!;
        element.Init(item, textColor, backgroundColor);
        _elements.Add(element);
        _elementCountByParent[parent] = count + 1;
    }

    void Shrink()
    {
        if (!_shrinks || Get<LayoutGroup>() is not { } items) return;
        var rect = Object.Rect!;
        var room = rect.Size - _excess;
        var needed = room;
        if (items is Grid) needed.Y = MathF.Max(room.Y, items.Measure(Axis.Vertical).Preferred);
        else needed.X = MathF.Max(room.X, items.Measure(Axis.Horizontal).Preferred);
        rect.SizeDelta += needed - rect.Size;
        _excess = needed - room;
        rect.SetRestingScale(new(MathF.Min(room.X / needed.X, room.Y / needed.Y)));
    }

    void Return(Transform? parent, ItemView? prefab, UiRect? separatorPrefab)
    {
        Context.Pool.ReturnChildren(prefab, parent);
        Context.Pool.ReturnChildren(separatorPrefab, parent);
    }

    /// <summary>How and where one kind of item is shown.</summary>
    [Wire]
    public sealed class ItemCategoryVisualizationData
    {
        public ItemCategory ItemCategory { get; private set; }

        /// <summary>The kind of unlock that this is for; only used if the item category is that of unlocks.</summary>
        public UnlockedContentCategory UnlockCategory { get; private set; }
        public UiRect? Parent { get; private set; }
        public ItemView? ItemPrefab { get; private set; }
        public UiRect? SeparatorPrefab { get; private set; }
        public List<VisualizationOverrideData> Overrides { get; private set; } = [];
    }

    /// <summary>Overrides the template and the place for a single article or id.</summary>
    [Wire]
    public sealed class VisualizationOverrideData
    {
        public int ItemValue { get; private set; }
        public ItemView? Prefab { get; private set; }
        public UiRect? Parent { get; private set; }

        public bool IsValid => ItemValue > 0 && Prefab.Alive() && Parent.Alive();
    }
}
