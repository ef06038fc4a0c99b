namespace Hollowmere.Ui;

/// <summary>Lets lessons find the button of a page, to point at it.</summary>
public interface ITabbedPopup
{
    SceneObject? GetButton(string tabId);
}

/// <summary>
/// A popup of several pages, one of which is visible. The pages are the tabs in its template, in their order there. A derived popup calls
/// <see cref="Init(string)"/> when its data are ready.
/// </summary>
public abstract class TabbedPopup<TData> : MerrowPopup<TData>, ITabbedPopup
{
    [Wire] Text _title = null!;

    readonly List<PopupTab> _tabs = [];
    readonly List<PopupTabButton> _buttons = [];
    CrossFader? _pageBefore;

    /// <summary>The title of pages that have none of their own.</summary>
    [Wire, LocaKey]
    public string HeaderLocaKey { get; private set; } = "";
    [Wire]
    public UiRect TabButtonsParent { get; private set; } = null!;
    [Wire]
    public PopupTabButton TabButtonPrefab { get; private set; } = null!;
    [Wire]
    public InfoButton? InfoButton { get; private set; }

    public string? CurrentTab { get; private set; }

    /// <summary>The parts of the window's head that depend on the page. If they change, the head fades together with the page.</summary>
    protected virtual object HeadLook => (_title.Value, InfoButton?.Object.Active);

    protected IReadOnlyList<PopupTab> Tabs => _tabs;
    protected IReadOnlyList<PopupTabButton> Buttons => _buttons;

    public virtual SceneObject? GetButton(string tabId) => _buttons.Find(button => button.TabId == tabId)?.Object;

    public bool HasContent(string tabId) => _tabs.Find(tab => tab.TabId == tabId)?.HasContent() == true;

    public virtual void SelectTab(string? tabId) => SelectTab(tabId, forceRefresh: false);

    /// <param name="defaultTab">The page that is seen first; without one, the first that has something to show.</param>
    protected void Init(string? defaultTab)
    {
        _tabs.Clear();
        GetAllInChildren(_tabs, inactive: true);
        foreach (var tab in _tabs) tab.SetParent(this);
        InitTabs();
        InitNavigation();
        SelectTab(defaultTab ?? GetDefaultTab(), forceRefresh: true);
    }

    protected void SelectTab(string? tabId, bool forceRefresh)
    {
        if (CurrentTab == tabId && !forceRefresh) return;
        bool stays = CurrentTab == tabId;
        var left = stays || CurrentTab == null ? null : _tabs.Find(static tab => tab.IsVisible);
        CurrentTab = tabId;
        PopupTab? selected = null;
        foreach (var tab in _tabs)
        {
            tab.Object.Active = tab.TabId == tabId;
            if (tab.Object.Active) selected = tab;
            else tab.Hide();
        }
        if (selected != null)
        {
            selected.Show();
            if (!stays) selected.Begin();
            selected.Group.Alpha = 1;
            if (left != null) FadeOver(left, selected);
            object head = HeadLook;
            InitHeader(selected);
            InfoButton?.Init(GetInfoId(selected));
            if (left != null && !head.Equals(HeadLook)) FadeOutHead();
        }
        foreach (var button in _buttons) button.SetSelected(button.TabId == tabId);
    }

    void FadeOver(PopupTab left, PopupTab selected)
    {
        _pageBefore ??= CrossFader.In(left.Transform.Parent!);
        _pageBefore.Replace(left.Group, selected.Group);
    }

    protected virtual void InitTabs()
    {
        foreach (var tab in _tabs)
        {
            try
            {
                InitTab(tab);
            }
            catch (Exception problem)                                    // a page that fails must not keep the player from the others
            {
                Log.Error(
                    $"Failed to initialize tab `{tab.Object.Name}` with exception: {problem.Message}\n\n{problem.StackTrace}", PopupId);
            }
        }
    }

    protected virtual void InitTab(PopupTab tab) => tab.Init();

    protected virtual void InitNavigation()
    {
        _buttons.Clear();
        Context.Pool.ReturnChildren(TabButtonPrefab, TabButtonsParent);
        foreach (var tab in _tabs)
        {
            if (!tab.CreateButton) continue;
            var button = Context.Pool.Retrieve(TabButtonPrefab, TabButtonsParent)!;
            InitButton(button, tab);
            _buttons.Add(button);
        }
    }

    /// <summary>Prepares a page that is not open for new data, and shows its button if the page has something to show now.</summary>
    protected void InitClosedTab(string tabId)
    {
        var tab = _tabs.Find(tab => tab.TabId == tabId)!;
        InitTab(tab);
        InitButton(_buttons.Find(button => button.TabId == tabId)!, tab);
    }

    void InitButton(PopupTabButton button, PopupTab tab)
    {
        button.Object.Active = tab.HasContent();
        button.Init(tab, SelectTab);
    }

    protected virtual string? GetDefaultTab() => (_tabs.Find(static tab => tab.HasContent()) ?? _tabs.FirstOrDefault())?.TabId;

    /// <summary>Returns the usual page, unless only others have a badge: then the first of those.</summary>
    protected string? PreferNews(string? usual)
    {
        var news = _tabs.FindAll(static tab => tab.CreateButton && tab.HasContent() && Context.GameNotifications[tab.BadgeId] > 0);
        return news.Count == 0 || news.Exists(tab => tab.TabId == usual) ? usual : news[0].TabId;
    }

    /// <summary>Returns the id of the help page that is offered while this page is shown.</summary>
    protected virtual int GetInfoId(PopupTab tab) => tab.InfoId;

    protected virtual void InitHeader(PopupTab tab) =>
        _title.Value = tab.GetHeaderText() is { Length: > 0 } text ? text : HeaderLocaKey.Translate();

    protected override void OnClose()
    {
        foreach (var tab in _tabs)
        {
            tab.Hide();
            tab.Close();
        }
        CurrentTab = null;
        base.OnClose();
    }
}
