namespace Corvane.Common.OrvelId;

/// <summary>
/// The pages at the top: the sign-in, the account, and the questions about it. Also the page about newsletters, which is one of the
/// account's own pages.
/// </summary>
public static class ScreenId
{
    public const string Login = "login", Main = "main", Faq = "faq", NewsletterOptions = "newsfilter_options";
}

/// <summary>The pages of the sign-in.</summary>
public static class LoginTabId
{
    public const string Benefits = "benefits", LoginOrCreate = "login_or_create", Login = "login", CreateOrvelId = "create_orvel_id",
        Confirmation = "confirmation", LoginSuccess = "login_success";
}

/// <summary>The pages of the account.</summary>
public static class MainTabId
{
    public const string Rewards = "rewards", PlayerProfile = "player_profile";
}

public static class LocaKeys
{
    public const string CheckYourEmail = "ORID086", InvalidAuthCode = "ORID038", SendNewCode = "ORID039", EmailFormatNotValid = "ORID084",
        OrvelIdNotExists = "ORID082", AuthCodeExpired = "ORID100", NotPaired = "orvel.not_paired";
}

/// <summary>All that is shown of the account: first the sign-in, then the account's own pages.</summary>
public sealed class OrvelIdView : Behaviour
{
    [Wire] OrvelIdTabView _rootTabsView = null!, _mainContent = null!;
    [Wire] LoginTabbedView _loginContent = null!;
    [Wire] Button _faqButton = null!;

    LoginContext _loginContext = null!;

    public void Init(LoginContext loginContext)
    {
        _loginContext = loginContext;
        bool hasAccount = loginContext.Login.HasOrvelId();
        _rootTabsView.Init(loginContext, hasAccount ? ScreenId.Main : ScreenId.Login);
        if (!hasAccount) _loginContent.Init(loginContext, LoginTabId.Benefits);
        _faqButton.SetOnClickListener(() => _rootTabsView.SelectTab(ScreenId.Faq));
    }

    /// <summary>Passes a gift code from a link on to the page for codes.</summary>
    public void StoreRedeemCode(string? code)
    {
        _loginContext.ForceCodeAtRedeemCodeAuthorizedUrlOpener(code);
        _mainContent.CurrentTab?.Show();
    }

    /// <summary>Handles a link from one of the account's mails.</summary>
    public async Task ProcessDeeplink(string? data, string? authCode)
    {
        if (_loginContext.Login.HasOrvelId())
        {
            if (data != "newsletter") return;
            _rootTabsView.SelectTab(ScreenId.Main);
            _mainContent.SelectTab(ScreenId.NewsletterOptions);
            return;
        }
        if (string.IsNullOrEmpty(data) || string.IsNullOrEmpty(authCode)) return;
        _rootTabsView.SelectTab(ScreenId.Login);
        if (_loginContext.LastAction != LoginAction.None) _loginContent.SelectTab(LoginTabId.Confirmation);
        var response = await _loginContext.FinishAuthorization(data, authCode);
        if (!this.Alive()) return;
        if (response.Success)
        {
            _loginContent.SelectTab(LoginTabId.LoginSuccess);
            _mainContent.SelectTab(MainTabId.PlayerProfile);
        }
        else _loginContent.ShowError(
            (response.Error.Code == ConfirmationTab.CodeExpired ? LocaKeys.AuthCodeExpired : LocaKeys.NotPaired).Translate());
    }

    protected override void EveryFrame() => _faqButton.SetActive(_rootTabsView.CurrentTabId != ScreenId.Faq);
}

/// <summary>The pages of the account, or a group of them.</summary>
public sealed class OrvelIdTabView : TabsView<LoginContext>;

/// <summary>The page that contains the account's own pages.</summary>
public sealed class MainTab : TabView<LoginContext>
{
    [Wire] OrvelIdTabView _tabsView = null!;

    public override void Init() => _tabsView.Init(Context, MainTabId.Rewards);
    protected override void OnShow() => _tabsView.CurrentTab?.Show();
}

/// <summary>The pages of the sign-in, and a box for what has gone wrong.</summary>
public sealed class LoginTabbedView : TabsView<LoginContext>
{
    [Wire] ErrorMessageView _errorMessageView = null!;

    public void ShowError(string? error) => _errorMessageView.ShowError(error);

    public override void SelectTab(string tabId)
    {
        ShowError(null);
        base.SelectTab(tabId);
    }

    protected override void Return(string tabId)
    {
        ShowError(null);
        base.Return(tabId);
    }
}

/// <summary>Shows an error until the player closes it.</summary>
public sealed class ErrorMessageView : Behaviour
{
    [Wire] Text _errorText = null!;
    [Wire] Button _closeButton = null!;

    /// <param name="error">The text; null hides the box.</param>
    public void ShowError(string? error)
    {
        this.SetActive(error != null);
        _errorText.Value = error ?? "";
        _closeButton.SetOnClickListener(() => ShowError(null));
    }
}
