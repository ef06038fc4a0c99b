namespace Corvane.Common.OrvelId;

/// <summary>The account's rewards for players of this game, the most important first.</summary>
public sealed class RewardsTab : TabView<LoginContext>
{
    [Wire] List<RewardTabBehaviour> _rewardTabs = [];
    [Wire] SceneObject _nothingHolder = null!;

    protected override void OnShow()
    {
        Context.OnHubConfigLoaded -= OnShow;
        if (Context.OrvelHubConfig == null) Context.OnHubConfigLoaded += OnShow;
        var rewards = Context.OrvelHubConfig?.hub?.Find(game => game.project == Context.ProjectCode)?.allows ?? [];
        foreach (var card in _rewardTabs) card.SetActive(false);
        foreach (var reward in rewards.OrderByDescending(static reward => reward.priority))
            _rewardTabs.Find(card => card.IsThisRewardTabByConfigName(reward.name))?.Init(Context, reward);
        _nothingHolder.Active = !_rewardTabs.Exists(static card => card.Object.Active);
    }
}

public enum RewardTabType { None, DailyGift, RedeemGiftCode, WheelOfFortune, OrvelBoost }

/// <summary>The card of a reward. The reward is claimed in the browser, so the card requests its new state a minute later.</summary>
public sealed class RewardTabBehaviour : OrvelKestraBehavior<PresentationContext>
{
    const double ClaimTime = 60;

    [Wire] RewardTabType _rewardTabType;
    [Wire] Button _openCgaButton = null!;
    [Wire] CountdownBehaviour _countdown = null!;
    [Wire] SceneObject _notAllowedText = null!, _notificationIcon = null!;

    /// <summary>Pulses while a code from a link waits to be redeemed.</summary>
    [Wire] SimpleScaleAnimator _animator = null!;

    LoginContext _loginContext = null!;
    OrvelHubRewardData _reward = new();
    DateTime _shownTime;
    bool _clicked;

    string RewardName => _reward.name ?? "";

    /// <summary>When the reward can be claimed again.</summary>
    DateTime ReadyAt => _loginContext.Notifications?.FirstOrDefault(one => one.IsForName(RewardName))?.NotifyFrom ?? default;

    public bool IsThisRewardTabByConfigName(string? configName) => _rewardTabType == configName switch
    {
        "daily_gift" => RewardTabType.DailyGift,
        "redeem_code" => RewardTabType.RedeemGiftCode,
        "wheel_of_fortune" => RewardTabType.WheelOfFortune,
        "orvel_boost" => RewardTabType.OrvelBoost,
        _ => RewardTabType.None,
    };

    public void Init(LoginContext loginContext, OrvelHubRewardData rewardData)
    {
        (_loginContext, _reward, Object.Active) = (loginContext, rewardData, true);
        Transform.SiblingIndex = Transform.Parent!.Count - 1;
        _openCgaButton.SetOnClickListener(OnClicked);
        if (_rewardTabType == RewardTabType.RedeemGiftCode && loginContext.HasStoredNewForcedRedeemCode()) _animator.StartAnimating();
        else _animator.StopAnimating();
        RefreshUI();
    }

    /// <summary>Updates the card when the server has sent another time for its reward, or when that time has come.</summary>
    protected override void EveryFrame()
    {
        if (_shownTime != (ReadyAt > Context.ServerTime ? ReadyAt : default)) RefreshUI();
    }

    void RefreshUI()
    {
        bool isWaiting = _reward.allow && ReadyAt > Context.ServerTime;
        _shownTime = ReadyAt > Context.ServerTime ? ReadyAt : default;
        _openCgaButton.SetActive(_reward.allow);
        _notAllowedText.Active = !_reward.allow;
        _notificationIcon.Active = _reward.allow && !isWaiting && !_clicked && _rewardTabType != RewardTabType.RedeemGiftCode;
        _countdown.SetActive(isWaiting);
        if (isWaiting) _countdown.Init(ReadyAt);
    }

    void OnClicked()
    {
        _animator.StopAnimating();
        _clicked = true;
        RefreshUI();
        _loginContext.OpenWebAuthorizedUrlForCga(RewardName);
        PresentationContext context = Context;
        var refresh = _loginContext.RefreshNotificationDataAction;
        context.Scheduler!.ScheduleOnce(() => refresh?.Invoke(), ClaimTime);
    }
}

/// <summary>Switches the pulse of an object on and off.</summary>
public sealed class SimpleScaleAnimator : Behaviour
{
    [Wire] SimpleScaler _scaler = null!;

    public void StartAnimating() => _scaler.Enabled = true;

    public void StopAnimating()
    {
        _scaler.Enabled = false;
        _scaler.Target.LocalScale = Vector3.One;
    }
}
