namespace Hollowmere.Presentation;

/// <summary>Shows short refusals and hints, which rise over everything else.</summary>
public sealed class NotificationManager : ManagerBase
{
    const float UsualDuration = 2;

    public void Show(string text, float duration = UsualDuration) => FloatingNotificationTextProvider.ShowText(text, duration);
    public void ShowTranslated(string locaKey, float duration = UsualDuration) => Show(locaKey.Translate(), duration);

    /// <summary>Says why a popup closes by itself.</summary>
    public void ExplainClosing(string locaKey, params object[] args) =>
        FloatingNotificationTextProvider.ShowText(locaKey.Translate(args), UsualDuration, explainsClosing: true);
}

public sealed partial class PresentationContext
{
    public NotificationManager Notifications => GetManager<NotificationManager>()!;
}
