namespace Hollowmere.Presentation;

public sealed partial class PresentationContext
{
    public GameNotifications GameNotifications => GetManager<GameNotifications>()!;
}
