using PresentationContext = Hollowmere.Presentation.PresentationContext;

namespace Corvane.Common.OrvelId;

public static class ScreenId
{
    public const string Benefits = "benefits", LoginOrCreate = "login_or_create", Login = "login", CreateOrvelId = "create_orvel_id",
        Confirmation = "confirmation", LoginSuccess = "login_success";
    public const string Rewards = "rewards", PlayerProfile = "player_profile", NewsletterOptions = "newsfilter_options", Faq = "faq";
}

/// <summary>The pages of the account, one of which is shown, and a line for its error message.</summary>
public sealed class TabsView : Behaviour
{
    [Wire] Text _errorText = null!;

    /// <summary>The menu with the pages for players who are signed in.</summary>
    [Wire] SceneObject _mainMenu = null!;

    readonly List<TabView> _tabs = [];
    readonly Stack<string> _history = [];

    public LoginContext Account { get; private set; } = null!;
    public TabView? CurrentTab { get; private set; }

    public void Init(LoginContext context, string defaultTab)
    {
        (Account, CurrentTab) = (context, null);
        _history.Clear();
        if (_tabs.Count == 0) GetAllInChildren(_tabs, inactive: true);
        foreach (var tab in _tabs) tab.Init(this);
        SelectTab(defaultTab);
    }

    public void SelectTab(string tabId)
    {
        if (CurrentTab != null && CurrentTab.TabId != tabId) _history.Push(CurrentTab.TabId);
        Show(tabId);
    }

    public void GoBack()
    {
        if (_history.TryPop(out string? tabId)) Show(tabId);
    }

    public void ShowError(string? error) => _errorText.Value = error ?? "";

    void Show(string tabId)
    {
        ShowError(null);
        CurrentTab = _tabs.Find(tab => tab.TabId == tabId);
        _mainMenu.Active = CurrentTab?.HasMenu == true && Account.Login.HasOrvelId();
        foreach (var tab in _tabs) tab.SetShown(tab == CurrentTab);
    }
}

/// <summary>A page of the account. Pages that only show information need no class of their own.</summary>
public class TabView : OrvelKestraBehavior<PresentationContext>
{
    [Wire] ChoiceOption? _tabButton;

    [Wire]
    public string TabId { get; private set; } = "";
    public bool HasMenu => _tabButton != null;

    protected TabsView Parent { get; private set; } = null!;
    protected LoginContext Account => Parent.Account;

    public void Init(TabsView parent)
    {
        Parent = parent;
        _tabButton?.Get<Button>()!.SetOnClickListener(() => parent.SelectTab(TabId));
    }

    public void SetShown(bool isShown)
    {
        Object.Active = isShown;
        _tabButton?.Show(isShown);
        if (isShown) OnShow();
    }

    public virtual void OnShow() { }
}

/// <summary>Makes the button of the same object open another page.</summary>
public sealed class OpenTabButtonBehaviour : Behaviour
{
    [Wire] string _tabId = "";

    protected override void WhenCreated() => Get<Button>()!.SetOnClickListener(() => GetInParents<TabsView>()!.SelectTab(_tabId));
}

/// <summary>Makes the button of the same object return to the previous page.</summary>
public sealed class BackTabButtonBehaviour : Behaviour
{
    protected override void WhenCreated() => Get<Button>()!.SetOnClickListener(() => GetInParents<TabsView>()!.GoBack());
}
