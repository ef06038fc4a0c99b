using MainContext = Hollowmere.Presentation.MainContext;
using PresentationContext = Hollowmere.Presentation.PresentationContext;

namespace Corvane.Common.OrvelId;

/// <summary>The account's rewards for players of this game, the most important first.</summary>
public sealed class RewardsTab : TabView
{
    [Wire] List<RewardTabBehaviour> _rewardTabs = [];
    [Wire] SceneObject _nothingHolder = null!;

    public override void OnShow()
    {
        var rewards = Account.OrvelHubConfig?.hub?.Find(static game => game.project == RuntimeData.ProjectCode)?.allows ?? [];
        foreach (var card in _rewardTabs) card.SetActive(false);
        foreach (var reward in rewards.OrderByDescending(static reward => reward.priority))
            _rewardTabs.Find(card => card.RewardName == reward.name)?.Init(Account, reward.allow);
        _nothingHolder.Active = !_rewardTabs.Exists(static card => card.Object.Active);
    }
}

/// <summary>The card of a reward. The reward is claimed in the browser, so the card requests its new state a minute later.</summary>
public sealed class RewardTabBehaviour : RefreshingView
{
    const string RedeemCode = "redeem_code";
    const double ClaimTime = 60;

    [Wire] Button _openCgaButton = null!;
    [Wire] CountdownBehaviour _countdown = null!;
    [Wire] SceneObject _notAllowedText = null!, _notificationIcon = null!;

    LoginContext? _loginContext;
    bool _isAllowed, _clicked;

    [Wire]
    public string RewardName { get; private set; } = "";

    MainContext Main => Context.CommonApplication!.GetContext<MainContext>();

    DateTime ReadyAt =>
        Main.Services.Get<OrvelIdNotificationsService>()?.LastData?.Notifications?.Find(
            one => one.Name == RewardName)?.NotifyFrom ?? default;

    public void Init(LoginContext loginContext, bool isAllowed)
    {
        (_loginContext, _isAllowed, Object.Active) = (loginContext, isAllowed, true);
        Transform.SiblingIndex = Transform.Parent!.Count - 1;
        _openCgaButton.SetOnClickListener(Claim);
        Refresh();
    }

    protected override void WhenCreated() => RefreshOn<GameNotificationEvents.OnGameNotificationsUpdated>();

    protected override void Refresh()
    {
        bool isWaiting = _isAllowed && ReadyAt > Context.ServerTime;
        _openCgaButton.SetActive(_isAllowed);
        _notAllowedText.Active = !_isAllowed;
        _notificationIcon.Active =
            _isAllowed && !isWaiting && (RewardName == RedeemCode ? _loginContext?.ForcedRedeemCode != null : !_clicked);
        _countdown.SetActive(isWaiting);
        if (!isWaiting) return;
        _countdown.Init(ReadyAt);
        ScheduleOnce(Refresh, ReadyAt - Context.ServerTime);
    }

    void Claim()
    {
        var opener = new WebAuthorizedUrlOpener(Main.Backend);
        Context.EventTracking.SendHubInteraction(RewardName);
        if (RewardName == RedeemCode)
        {
            opener.OpenWebAuthorizedUrlForRedeemCode(_loginContext!.ForcedRedeemCode);
            _loginContext.ForcedRedeemCode = null;
        }
        else opener.OpenWebAuthorizedUrlForCga(RewardName);
        _clicked = true;
        Refresh();
        PresentationContext context = Context;
        context.Scheduler!.ScheduleOnce(() => context.ProcessCommand(new RequestOrvelIdNotificationsUpdateInput(Force: true)), ClaimTime);
    }
}
