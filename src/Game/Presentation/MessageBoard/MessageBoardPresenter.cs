namespace Hollowmere.Presentation;

/// <summary>Counts the messages that wait for the player. They come and go by the clock too.</summary>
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
