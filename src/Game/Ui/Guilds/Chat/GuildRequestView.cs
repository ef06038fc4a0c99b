/*
 * Draws a request to join and sends the player's answer. Show looks the request up in the guild
 * model by the id in the message, so the buttons follow the model's state; if it is gone, _request
 * is null and both are disabled. A click disables the other button, and the waiting strategy holds
 * the callback that enables it again.
 */
namespace Hollowmere.Ui;

/// <summary>A player's request to join. Every member sees it; those who have the right can answer it.</summary>
public sealed class GuildRequestView : GuildMessageView
{
    [Wire] UiRect _notification = null!;
    [Wire] LoadingButtonBehaviour _acceptButton = null!, _rejectButton = null!;

    GuildJoinRequest? _request;

    IGuildModel Guilds => Context.GetModel<IGuildModel>();

    public override bool IsHandled(ChatMessageData data) => data.Category == ChatMessageCategory.JoinRequest;

    protected override void WhenCreated() => RefreshOn<GuildEvents.OnPlayerRoleChanged>();

    protected override void Show()
    {
        Message.TryConvertContent(out JoinRequestData wish);
        _request = Guilds.JoinRequests.FirstOrDefault(request => request.Id == wish.JoinRequestId);
        _notification.SetActive(_request != null && !Context.Guild.WasJoinRequestSeen(_request.Id));
        Bind(_acceptButton, _rejectButton, static request => new AcceptGuildJoinRequestInput(request.GuildId, request.TargetId));
        Bind(_rejectButton, _acceptButton, static request => new RejectGuildJoinRequestInput(request.GuildId, request.TargetId));
    }

    /// <summary>
    /// The request is marked as seen when the row goes away, not when it appears, so that the
    /// player gets to see the notification.
    /// </summary>
    protected override void WhenDisabled()
    {
        base.WhenDisabled();
        if (_request != null && Context.Scheduler != null) Context.Guild.MarkJoinRequestAsSeen(_request.Id);
    }

    void Bind(LoadingButtonBehaviour button, ButtonBehaviour other, Func<GuildJoinRequest, ICommandInputData> answer)
    {
        button.Init(new WaitForRequestUpdateStrategy(Context, Message.Author, other.Enable), () =>
        {
            other.Disable();
            Context.ProcessCommand(answer(_request!));
        });
        button.SetEnabled(_request != null && Guilds.PlayerRole is { CanHandleJoinRequest: true });
    }
}
