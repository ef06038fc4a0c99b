using LoginContext = Corvane.Common.OrvelId.LoginContext;
using Corvane.Common.OrvelId;

namespace Hollowmere.Ui;

[PopupData(PopupIds.OrvelId)]
public sealed record OrvelIdParameters(Action? OnClose = null);

/// <summary>The account for all games: the sign-in, and its pages. A sign-in that was begun is kept when the popup closes.</summary>
public sealed class OrvelIdPopup : MerrowPopup<OrvelIdParameters>
{
    [Wire] TabsView _tabsView = null!;

    LoginContext Account =>
        field ??= new(Context.CommonApplication!.Backend, choice => Context.Popups.Open(choice), Context.CommonApplication.Restart);

    public void StoreRedeemCode(string? code)
    {
        Account.ForcedRedeemCode = string.IsNullOrEmpty(code) ? null : code;
        _tabsView.CurrentTab?.OnShow();
    }

    /// <summary>Handles a link from one of the account's mails.</summary>
    public void ProcessDeepLink(string? data, string? authCode)
    {
        if (Account.Login.HasOrvelId())
        {
            if (data == "newsletter") _tabsView.SelectTab(ScreenId.NewsletterOptions);
            return;
        }
        if (string.IsNullOrEmpty(data) || string.IsNullOrEmpty(authCode) || !Account.IsAwaited(data)) return;
        _tabsView.SelectTab(ScreenId.Confirmation);
        ((ConfirmationTab)_tabsView.CurrentTab!).Confirm(authCode).Forget();
    }

    protected override void Init()
    {
        _tabsView.Init(Account, Account.Login.HasOrvelId() ? ScreenId.Rewards : ScreenId.Benefits);
        LoadConfig().Forget();
    }

    protected override void OnClose()
    {
        base.OnClose();
        Parameters.OnClose?.Invoke();
    }

    async Task LoadConfig()
    {
        await Account.LoadConfig();
        if (this.Alive() && _tabsView.CurrentTab is { HasMenu: true } tab) tab.OnShow();
    }
}
