namespace Hollowmere.Server;

/// <summary>
/// Repeats questions that the player has put off. A newcomer who has left the game is welcomed once more, by a notification on their
/// desktop.
/// </summary>
sealed class Reminders : Life
{
    const string Welcomed = "welcomed";

    static readonly TimeSpan Interval = TimeSpan.FromDays(7), Welcome = TimeSpan.FromHours(20);

    public Reminders(GameServer _) => After<PostponeReminderInput>((player, reminder) =>
        Send(player, reminder.Category, reminder.ContextId, Interval));

    public override void Replenish(Player player)
    {
        if (player.Notes[Welcomed] != 0) return;
        player.Notes[Welcomed] = 1;
        Send(player, ReminderCategory.WelcomePush, 0, Welcome);
    }

    static void Send(Player player, string category, int context, TimeSpan delay) =>
        player.Send(new ReminderReceivedData { Category = category, ContextId = context, RemindsAt = player.Time + delay });
}
