using Hollowmere.Ui;

namespace Hollowmere.Presentation;

/// <summary>The way to the season.</summary>
public sealed partial class ScreenNavigatorManager
{
    public void NavigateToSeason(string? initialTab = null, Action? onClose = null) =>
        Context.Popups.Open(new SeasonParameters(initialTab, onClose), ComeBack());
}
