using Corvane.Common.OrvelId;

namespace Hollowmere.Ui;

[PopupData(PopupIds.OrvelId)]
public sealed record OrvelIdParameters(Action? OnClose = null);

/// <summary>The account for all games: the sign-in, and its pages. A sign-in that was begun is kept when the popup closes.</summary>
public sealed class OrvelIdPopup : MerrowPopup<OrvelIdParameters>
{
    [Wire] OrvelIdView _orvelIdView = null!;

    LoginContext<QorinRestoreGameData>? _loginContext;

    HollowmereApplication Application => Context.CommonApplication!;

    public void StoreRedeemCode(string? code) => _orvelIdView.StoreRedeemCode(code);
    public void ProcessDeepLink(string? data, string? authCode) => _orvelIdView.ProcessDeeplink(data, authCode).Forget();

    protected override void Init()
    {
        _loginContext ??= CreateLoginContext();
        _loginContext.WithNotificationsData(GetNotificationsData(), RequestGameNotificationsUpdate);
        RegisterEvent<GameNotificationEvents.OnGameNotificationsUpdated>(_ => _loginContext.UpdateNotificationsData(GetNotificationsData()));
        _loginContext.LoadConfig().Forget();
        _orvelIdView.Init(_loginContext);
    }

    protected override void OnClose()
    {
        base.OnClose();
        _loginContext!.SpriteCache.Clear();
        Parameters.OnClose?.Invoke();
    }

    LoginContext<QorinRestoreGameData> CreateLoginContext()
    {
        var context = new LoginContext<QorinRestoreGameData>(
            Application.Backend, ResolveConflict, Application.Restart, GetSupportNodeFromNodeName, RuntimeData.ProjectCode)
        {
            HasAllowedMarketing = Application.GetContext<MainContext>().SessionInfo.LoginData?.ConsentManagement is not { Required: true },
        };
        context.WithUIInteractionTracker(Context.EventTracking.SendHubInteraction);
        return context;
    }

    void ResolveConflict(Action<string> conflictResolvedCallback) => Context.Popups.Open(
        new PlayerRestoreParameters(_loginContext!.CurrentPlayer!, _loginContext.RestoredPlayer!, conflictResolvedCallback));

    static string GetSupportNodeFromNodeName(string name) => name switch
    {
        OrvelIdSupportNode.Delete => Context.Definitions.GetSetting("orvel_id", GameSettingKey.SupportNodeDelete).Get(name),
        OrvelIdSupportNode.Feedback => Context.Definitions.GetSetting("orvel_id", GameSettingKey.SupportNodeFeedback).Get(name),
        _ => name,
    };

    List<OrvelIdNotificationData>? GetNotificationsData() =>
        Application.GetContext<MainContext>().Services.Get<OrvelIdNotificationsService>()?.LastData?.Notifications?
            .ConvertAll(static one => new OrvelIdNotificationData(one.Id, one.Name, one.NotifyFrom, one.NotifyTo));

    static void RequestGameNotificationsUpdate() => Context.ProcessCommand(new RequestOrvelIdNotificationsUpdateInput(Force: true));
}
