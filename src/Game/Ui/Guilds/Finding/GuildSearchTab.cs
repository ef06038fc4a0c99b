namespace Hollowmere.Ui;

/// <summary>Lists guilds that would suit the player, or those that they search for. The chosen one is shown beside the list.</summary>
public sealed class GuildSearchTab : PopupTab
{
    [Wire] DynamicVirtualLayout<GuildData> _results = new();
    [Wire] TextField _nameInput = null!;
    [Wire] LoadingButtonBehaviour _searchButton = null!;
    [Wire] Button _advancedButton = null!, _createButton = null!;
    [Wire] LoadingPanel _loadingPanel = null!;
    [Wire] UiRect _nothing = null!;
    [Wire] CanvasGroup _found = null!;
    [Wire] CrossFader _foundBefore = null!;

    public GuildData? Chosen { get; private set; }

    public override bool HasContent() => Context.GetModel<IGuildModel>().Current == null;

    /// <summary>Keeps what was found, so that it is still there after a look at a member's profile.</summary>
    public override void Init()
    {
        if (_results.Count == 0) _results.Init(Context.Pool, new GuildComparer(Context.Definitions));
    }

    public void Choose(GuildData? guild)
    {
        Chosen = guild;
        (Parent as GuildPopup)?.Preview(guild?.Id);
        foreach (var shown in _results.VisibleElements)
            if (_results.TryGetElementVisual(shown, out GuildSearchResultView? row)) row.SetChosen(shown == guild);
    }

    protected override void OnShow()
    {
        _searchButton.Init(new WaitForGuildSearchStrategy(Context), OnSearchClicked);
        _nameInput.SetOnSubmittedListener(Search);
        _advancedButton.SetOnClickListener(OnAdvancedClicked);
        _createButton.SetOnClickListener(OnCreateClicked);
        RegisterEvent<GuildEvents.OnGuildsQueryReceived>(OnGuildsQueryReceived);
        RegisterEvent<GuildEvents.OnGuildsQueryFailed>(OnGuildsQueryFailed);
        Choose(Chosen);
        if (_results.Count == 0 && HasContent()) OnSearchClicked();
    }

    protected override void OnClose()
    {
        _results.Clear();
        _nothing.SetActive(false);
        _nameInput.SetQuietly("");
        Chosen = null;
    }

    void Search(string searchTerm)
    {
        _loadingPanel.ShowAfterDelay();
        Context.ProcessCommand(new QueryGuildsInput(searchTerm.Trim()));
    }

    void OnSearchClicked() => Search(_nameInput.Value);
    void OnAdvancedClicked() => Context.Popups.Open(new AdvancedGuildSearchParameters());
    void OnCreateClicked() => Context.Popups.Open(new GuildEditParameters(null, GuildChangeType.Creation));

    void OnGuildsQueryReceived(GuildEvents.OnGuildsQueryReceived e)
    {
        _loadingPanel.Hide();
        _foundBefore.Replace(_found);
        _results.Set(e.Results ?? []);
        _results.ContentTransform.AnchoredPosition = default;
        _nothing.SetActive(_results.Count == 0);
        Choose(_results.FirstOrDefault());
    }

    void OnGuildsQueryFailed(GuildEvents.OnGuildsQueryFailed e)
    {
        _loadingPanel.Hide();
        Context.Notifications.ShowTranslated("SYS004");
    }
}

/// <summary>Sorts guilds: the easiest to join first, then by name.</summary>
public sealed class GuildComparer(IDefinitions definitions) : Comparer<GuildData>
{
    public override int Compare(GuildData? x, GuildData? y) =>
        Ordering(x).CompareTo(Ordering(y)) is not 0 and var order ? order : StringComparer.OrdinalIgnoreCase.Compare(x?.Name, y?.Name);

    int Ordering(GuildData? guild) => guild == null ? int.MinValue : definitions.Get<GuildTypeDefinition>(guild.Type).Ordering;
}

public sealed class GuildSearchResultView : OrvelKestraBehavior<PresentationContext>, IVirtualLayoutElement<GuildData>
{
    [Wire] GuildFacts _facts = null!;
    [Wire] Button _chooseButton = null!;
    [Wire] UiRect _chosenMark = null!;

    public Component Component => this;
    public bool IsHandled(GuildData data) => true;

    public void Init(GuildData data)
    {
        var tab = GetInParents<GuildSearchTab>()!;
        _facts.Init(data);
        _chooseButton.SetOnClickListener(() => tab.Choose(data));
        SetChosen(tab.Chosen == data);
    }

    public void SetChosen(bool isChosen) => _chosenMark.SetActive(isChosen);
}
