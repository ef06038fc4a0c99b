namespace Hollowmere.Server;

/// <summary>What the player puts off, he is asked again. A newcomer who has left is welcomed once more, by a note of his machine.</summary>
sealed class Reminders : Life
{
    const string Welcomed = "welcomed";

    static readonly TimeSpan Interval = TimeSpan.FromDays(7), Welcome = TimeSpan.FromHours(20);

    public Reminders(GameServer _) => After<PostponeReminderInput>((player, reminder) =>
        Send(player, reminder.Category, reminder.ContextId, Interval));

    public override void Tend(Player player)
    {
        if (player.Notes[Welcomed] != 0) return;
        player.Notes[Welcomed] = 1;
        Send(player, ReminderCategory.WelcomePush, 0, Welcome);
    }

    static void Send(Player player, string category, int context, TimeSpan delay) =>
        player.Send(new ReminderReceivedData { Category = category, ContextId = context, RemindsAt = player.Time + delay });
}
