/*
 * A scheduled check queues the popup when a reminder is due, and the queued action searches again,
 * since the reminder may have been shown or changed in the meantime.
 */
namespace Hollowmere.Services;

/// <summary>Shows reminders that have fallen due, the oldest first, and each once unless the server sets it anew.</summary>
public sealed class ReminderPresenter : ManagerBase
{
    static readonly ReminderId[] HandledIds =
        [new(ReminderCategory.OrvelId), new(ReminderCategory.OrvelIdNewsletter), new(ReminderCategory.WebVersion)];

    readonly HashSet<ReminderId> _shownReminders = [];

    public override void Init()
    {
        Schedule(EnqueueReminder, 1, 1);
        RegisterEvent<ReminderEvents.OnReminderChanged>(e => _shownReminders.Remove(e.ReminderId));
    }

    void EnqueueReminder()
    {
        if (FindDue().IsValid) Context.EnqueueAction(ShowReminderPopup);
    }

    void ShowReminderPopup()
    {
        var id = FindDue();
        if (!id.IsValid) return;
        _shownReminders.Add(id);
        Context.Popups.Open(new ReminderPopupParameters(id));
    }

    ReminderId FindDue()
    {
        // Starting from the server's time admits only earlier times, and each hit lowers the
        // limit. At 12:00, reminders for 11:00 and 10:00 give the one for 10:00. Of equal times,
        // the first in HandledIds wins.
        var first = (Id: ReminderId.Empty, Time: Context.ServerTime);
        foreach (var id in HandledIds)
            if (Context.GetModel<IReminderModel>().GetTime(id) is { } time && time < first.Time && !_shownReminders.Contains(id))
                first = (id, time);
        return first.Id;
    }
}
