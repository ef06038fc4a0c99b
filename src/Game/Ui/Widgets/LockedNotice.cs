namespace Hollowmere.Ui;

static class LockedNotice
{
    /// <summary>Tells from which level on there is something to do here.</summary>
    public static void ShowLockedUntil(this PresentationContext context, int level) =>
        context.Notifications.Show("GUI078".Translate(level));
}
