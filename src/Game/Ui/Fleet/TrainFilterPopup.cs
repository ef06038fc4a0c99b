namespace Hollowmere.Ui;

/// <param name="Filter">The filter to begin with.</param>
/// <param name="OnFilterChanged">Called immediately after every change.</param>
[PopupData(PopupIds.TrainFilter)]
public readonly record struct TrainFilterParameters(TrainFilter Filter, Action<TrainFilter>? OnFilterChanged);

/// <summary>Chooses which trains are listed.</summary>
public sealed class TrainFilterPopup : MerrowPopup<TrainFilterParameters>
{
    static readonly Group
        Rarities = new(static filter => filter.Rarity, static (filter, mask) => filter with { Rarity = mask }),
        Eras = new(static filter => filter.Era, static (filter, mask) => filter with { Era = mask }),
        Categories = new(static filter => filter.ContentCategory, static (filter, mask) => filter with { ContentCategory = mask }),
        Spares = new(static filter => filter.DuplicateOnly ? 1 : 0, static (filter, mask) => filter with { DuplicateOnly = mask != 0 });

    [Wire] TrainFilterChoice _choicePrefab = null!;
    [Wire] UiRect _rarityParent = null!;
    [Wire] UiRect _eraParent = null!;
    [Wire] TrainFilterChoice _eventChoice = null!;
    [Wire] TrainFilterChoice _guildChoice = null!;
    [Wire] TrainFilterChoice _duplicateChoice = null!;

    readonly List<TrainFilterChoice> _choices = [];
    TrainFilter _filter;

    protected override void Init()
    {
        _filter = Parameters.Filter;
        _choices.Clear();
        Context.Pool.ReturnChildren(_choicePrefab, _rarityParent);
        Context.Pool.ReturnChildren(_choicePrefab, _eraParent);
        foreach (var rarity in Context.Definitions.Get<RarityDefinition>() ?? [])
            Add(Context.Pool.Retrieve(_choicePrefab, _rarityParent)!, rarity.NameLocaKey, rarity.SpriteId, Rarities, rarity.Id);
        foreach (var era in Context.Definitions.Get<EraDefinition>() ?? [])
            Add(Context.Pool.Retrieve(_choicePrefab, _eraParent)!, era.NameLocaKey, era.SpriteId, Eras, era.Id);
        Add(_eventChoice, "filter.events", "icon/coin-event", Categories, ContentCategory.Event);
        Add(_guildChoice, "filter.guild", "icon/coin-guild", Categories, ContentCategory.Guild);
        Add(_duplicateChoice, "filter.spares", "icon/tools", Spares, 0);
        ShowCounts();
    }

    void Add(TrainFilterChoice choice, string? nameKey, string? spriteId, Group group, int id)
    {
        int bit = 1 << id;
        _choices.Add(choice);
        choice.Init((group.Get(_filter) & bit) != 0, nameKey.TranslateOrDefault(), spriteId, () =>
        {
            _filter = group.With(_filter, group.Get(_filter) ^ bit);
            Parameters.OnFilterChanged?.Invoke(_filter);
            ShowCounts();
        }, () => Context.Trains.CountOwned(group.With(_filter, bit)));
    }

    /// <summary>Updates the numbers of all choices: what is chosen in one group leaves fewer trains in the others.</summary>
    void ShowCounts() => _choices.ForEach(static choice => choice.ShowCount());

    /// <summary>Choices that are stored in the same bit mask of the filter.</summary>
    sealed record Group(Func<TrainFilter, int> Get, Func<TrainFilter, int, TrainFilter> With);
}

/// <summary>Trains of one kind, and how many of them the player has.</summary>
public sealed class TrainFilterChoice : OrvelKestraBehavior<PresentationContext>
{
    [Wire] ToggleBehaviour _toggle = null!;
    [Wire] Image _icon = null!;
    [Wire] Text _countText = null!;

    Func<int> _count = null!;

    public void Init(bool isOn, string name, string? spriteId, Action onToggled, Func<int> count)
    {
        _count = count;
        _toggle.Init(isOn, name, _ => onToggled());
        Context.Assets.LoadSprite(_icon, spriteId);
    }

    public void ShowCount()
    {
        int count = _count();
        _countText.Value = "filter.count".Translate(count);
        _icon.Effect = count > 0 ? UiLook.Plain : UiLook.Gray;
    }
}
