namespace Hollowmere.Presentation;

/// <summary>Takes the player to the guild.</summary>
public sealed partial class ScreenNavigatorManager
{
    public void NavigateToGuild(string? initialTab = null, int articleTarget = 0, Action? onClose = null) =>
        Context.Popups.Open(new GuildParameters(initialTab, articleTarget, onClose), ComeBack());
}
