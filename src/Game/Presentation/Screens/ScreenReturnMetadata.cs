namespace Hollowmere.Presentation;

/// <summary>Where the player was before he followed a way to a popup; he comes back when it closes.</summary>
[PopupMetadata("screen_return")]
public readonly record struct ScreenReturnMetadata(ScreenEnum Screen, int RegionId, UseTransition UseTransition = UseTransition.No)
    : IPopupMetadata
{
    public MetadataExecution Execution => MetadataExecution.BeforeClose;
}

/// <summary>Also brings him home from the turntable, where nothing can be done without a popup.</summary>
public sealed class ScreenReturnHandler : PopupMetadataHandler<ScreenReturnMetadata, PresentationContext>
{
    /// <summary>The place that is shown now.</summary>
    public static ScreenReturnMetadata Create(PresentationContext context, UseTransition useTransition) =>
        new(
            context.Screens.ActiveScreen,
            context.Screens.GetSpecificScreen<LocalMapWorldScreenBehaviour>()?.ActiveRegionId ?? 0, useTransition);

    public override void Process(ScreenReturnMetadata metadata)
    {
        var map = Context.Screens.GetSpecificScreen<LocalMapWorldScreenBehaviour>();
        bool mustLoad = metadata.Screen == ScreenEnum.LocalMap && map?.IsRegionLoaded(metadata.RegionId) != true;
        var transition = mustLoad ? UseTransition.Yes : metadata.UseTransition;
        Context.ScreenNavigator.NavigateToMapScreen(metadata.Screen, metadata.RegionId, transition, closeAll: false);
    }

    public override void OnStackEmptied()
    {
        if (Context.Screens.ActiveBehaviour.Alive() && Context.Screens.TargetScreen == ScreenEnum.Turntable)
            Context.ScreenNavigator.NavigateToStationWithoutTransition();
    }
}
