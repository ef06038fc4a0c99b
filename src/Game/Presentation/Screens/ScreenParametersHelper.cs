/*
 * Builds the screen parameters at once, with a transition but no text key, and returns an action
 * that shows the screen and then calls afterReturn.
 */
namespace Hollowmere.Presentation;

public static class ScreenParametersHelper
{
    /// <summary>A way back, built now and taken later.</summary>
    public static Action CreateReturnAction(ScreenEnum screen, int regionId, PresentationContext context, Action? afterReturn = null)
    {
        var way = screen switch
        {
            ScreenEnum.LocalMap => new LocalMapInitParameters { Region = regionId },
            ScreenEnum.Station => new StationInitParameters(),
            _ => new ScreenInitParameters(),
        };
        (way.Transition, way.TransitionLocaKey) = (UseTransition.Yes, null);
        // The action captures one parameters object, so repeated calls pass the same instance.
        return () =>
        {
            context.Screens.ShowScreen(screen, way);
            afterReturn?.Invoke();
        };
    }
}
