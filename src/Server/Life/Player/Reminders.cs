namespace Hollowmere.Server;

/// <summary>What the player puts off, he is asked again.</summary>
sealed class Reminders : Life
{
    static readonly TimeSpan Interval = TimeSpan.FromDays(7);

    public Reminders(GameServer _) => After<PostponeReminderInput>((player, reminder) => player.Send(
        new ReminderReceivedData { Category = reminder.Category, ContextId = reminder.ContextId, RemindsAt = player.Time + Interval }));
}
