namespace Hollowmere.Presentation;

/// <summary>Where the player was before he followed a way to a popup; he comes back when it closes.</summary>
public readonly record struct ScreenReturnMetadata(ScreenEnum Screen, int RegionId, UseTransition UseTransition = UseTransition.No)
{
    /// <summary>The place that is shown now.</summary>
    public static ScreenReturnMetadata Here(PresentationContext context, UseTransition useTransition) =>
        new(context.Screens.ActiveScreen, context.Screens.GetSpecificScreen<LocalMapWorldScreenBehaviour>()?.ActiveRegionId ?? 0, useTransition);
}
