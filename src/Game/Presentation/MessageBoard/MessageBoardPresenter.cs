namespace Hollowmere.Presentation;

/// <summary>Counts the unread messages. It does so every second, because messages also appear and expire by the clock.</summary>
public sealed class MessageBoardPresenter : ManagerBase
{
    public override void Init()
    {
        Schedule(RecalculateUnreadMessagesNotification, 0, 1);
        RegisterEvent<MessageBoardEvents.OnMessageBoardChangedEvent>(_ => RecalculateUnreadMessagesNotification());
    }

    void RecalculateUnreadMessagesNotification() =>
        Context.GameNotifications[Notification.UnreadBoardMessages] = Context.GetModel<IMessageBoardModel>().CountUnreadMessages;
}
