namespace Corvane.Common.OrvelId;

/// <summary>A page of a <see cref="TabsView"/>. Pages that only show something need no class of their own.</summary>
public class TabView : Behaviour
{
    [Wire] Button? _backButton;

    /// <summary>The button that leads here, and that is marked while this page is shown.</summary>
    [Wire] ChoiceOption? _tabButton;

    Action? _backButtonAction;

    [Wire] public string TabId { get; private set; } = "";
    protected TabsView Parent { get; private set; } = null!;

    /// <summary>Called each time the account opens, before any page is shown.</summary>
    public virtual void Init() { }

    public void SetParent(TabsView parent) => Parent = parent;

    /// <param name="action">Null if there is no page to return to.</param>
    public void SetBackButtonAction(Action? action) => _backButtonAction = action;

    public void Show()
    {
        _tabButton?.Show(isChosen: true);
        _backButton?.SetOnClickListener(() => _backButtonAction?.Invoke());
        OnShow();
    }

    public void Hide() => _tabButton?.Show(isChosen: false);

    protected virtual void OnShow() { }
}

/// <summary>A page with access to the data that all pages share.</summary>
public class TabView<T> : TabView
{
    protected T Context { get; private set; } = default!;

    public void Inject(T context) => Context = context;
}

/// <summary>Shows one of the pages that are its direct children. A page may itself contain further pages.</summary>
public class TabsView : Behaviour
{
    readonly List<TabView> _tabs = [];

    public TabView? CurrentTab { get; private set; }
    public string? CurrentTabId { get; private set; }

    protected IReadOnlyList<TabView> Tabs
    {
        get
        {
            if (_tabs.Count == 0) GameObjectUtils.GetDirectChildren(Transform, _tabs);
            return _tabs;
        }
    }

    public void Init(string defaultTab)
    {
        foreach (var tab in Tabs) tab.SetParent(this);
        foreach (var tab in Tabs) tab.Init();
        CurrentTabId = null;
        SelectTab(defaultTab);
    }

    /// <summary>Shows a page. Its back button leads to the page before.</summary>
    public virtual void SelectTab(string tabId)
    {
        if (tabId == CurrentTabId) return;
        string? previous = CurrentTabId;
        Select(tabId);
        CurrentTab?.SetBackButtonAction(previous == null ? null : () => Return(previous));
    }

    /// <summary>Shows a page again. Its back button still leads to where the player first came from.</summary>
    protected virtual void Return(string tabId) => Select(tabId);

    void Select(string tabId)
    {
        (CurrentTab, CurrentTabId) = (null, tabId);
        foreach (var tab in Tabs)
        {
            tab.Object.Active = tab.TabId == tabId;
            if (tab.Object.Active) (CurrentTab = tab).Show();
            else tab.Hide();
        }
    }
}

public class TabsView<T> : TabsView
{
    public void Init(T context, string defaultTab)
    {
        foreach (var tab in Tabs.OfType<TabView<T>>()) tab.Inject(context);
        Init(defaultTab);
    }
}

/// <summary>Makes the button of the same object open another page.</summary>
public sealed class OpenTabButtonBehaviour : Behaviour
{
    [Wire] string _tabId = "";

    /// <summary>The view that contains the page to open; null for the view that contains this button.</summary>
    [Wire] TabsView? _tabsView;

    protected override void WhenCreated() =>
        Get<Button>()!.SetOnClickListener(() => (_tabsView ?? GetInParents<TabsView>())!.SelectTab(_tabId));
}
