using Hollowmere.Ui;

namespace Hollowmere.Presentation;

/// <summary>Where the player was before he followed a way to a popup; he comes back when it closes.</summary>
[PopupMetadata("screen_return")]
public readonly record struct ScreenReturnMetadata(ScreenEnum Screen, int RegionId, UseTransition UseTransition = UseTransition.No) : IPopupMetadata
{
    public MetadataExecution Execution => MetadataExecution.BeforeClose;
}

public sealed class ScreenReturnHandler : PopupMetadataHandler<ScreenReturnMetadata, PresentationContext>
{
    /// <summary>The place that is shown now.</summary>
    public static ScreenReturnMetadata Create(PresentationContext context, UseTransition useTransition) =>
        new(context.Screens.ActiveScreen, context.Screens.GetSpecificScreen<LocalMapWorldScreenBehaviour>()?.ActiveRegionId ?? 0, useTransition);

    /// <summary>A region that must be loaded first comes behind a transition.</summary>
    public override void Process(ScreenReturnMetadata metadata)
    {
        bool loads = metadata.Screen == ScreenEnum.LocalMap
            && Context.Screens.GetSpecificScreen<LocalMapWorldScreenBehaviour>()?.IsRegionLoaded(metadata.RegionId) == false;
        Context.ScreenNavigator.NavigateToMapScreen(metadata.Screen, metadata.RegionId, loads ? UseTransition.Yes : metadata.UseTransition, closeAll: false);
    }

    /// <summary>Nothing is left to do at the turntable without a popup.</summary>
    public override void OnStackEmptied()
    {
        if (Context.Screens.TargetScreen == ScreenEnum.Turntable) Context.ScreenNavigator.NavigateToStationWithoutTransition();
    }
}
