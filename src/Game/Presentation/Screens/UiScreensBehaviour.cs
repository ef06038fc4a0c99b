using Hollowmere.Models.Player;

namespace Hollowmere.Presentation;

/// <summary>The interface of every place. It also brings up what the game offers by itself after a start.</summary>
public sealed class UiScreensBehaviour : ScreensBaseBehaviour
{
    protected override void WhenStarted()
    {
        base.WhenStarted();
        Context.GetModel<IPlayerModel>().CheckAndTriggerPlayerLevelUp();
    }
}
