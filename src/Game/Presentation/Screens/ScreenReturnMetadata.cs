namespace Hollowmere.Presentation;

/// <summary>The screen to which the player returns when the popup closes.</summary>
[PopupMetadata("screen_return")]
public readonly record struct ScreenReturnMetadata(ScreenEnum Screen, int RegionId, UseTransition UseTransition = UseTransition.No)
    : IPopupMetadata
{
    public MetadataExecution Execution => MetadataExecution.BeforeClose;
}

/// <summary>The base of the game's own handlers.</summary>
public abstract class MerrowMetadataHandler<T> : PopupMetadataHandler<T, PresentationContext>;

/// <summary>
/// Returns to the screen in the metadata. Also leads from the turntable to the station when the last popup closes, since nothing can be
/// done there without one.
/// </summary>
public sealed class ScreenReturnHandler : MerrowMetadataHandler<ScreenReturnMetadata>
{
    /// <summary>Returns the metadata for the present screen.</summary>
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
