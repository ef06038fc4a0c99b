namespace Hollowmere.Presentation;

/// <summary>Counts the messages that the player has not read.</summary>
public sealed class MessageBoardPresenter : ManagerBase
{
    public override void Init()
    {
        ScheduleOnNextTick(RecalculateUnreadMessagesNotification);
        UpdateOn<MessageBoardEvents.OnMessageBoardChangedEvent>(RecalculateUnreadMessagesNotification);
    }

    void RecalculateUnreadMessagesNotification() =>
        Context.GameNotifications[Notification.UnreadBoardMessages] = Context.GetModel<IMessageBoardModel>().CountUnreadMessages;
}
