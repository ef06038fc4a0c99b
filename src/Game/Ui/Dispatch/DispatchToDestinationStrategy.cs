using Corvane.Common.Utils;
using Hollowmere.Models.Destinations;
using Hollowmere.Models.Trains;
using Hollowmere.Presentation;

namespace Hollowmere.Ui;

public sealed class DispatchToDestinationStrategy(PresentationContext context, TrainDispatchReferences references, DestinationData destination)
    : TrainDispatchStrategy(context, references)
{
    public override void Init()
    {
        References.Job.SetActive(false);
        References.Destination.SetActive(true);
        References.Destination.Init(destination);
        References.DialogueBubble.SetActive(false);
        References.AvailableContainers.SetActive(false);
        References.TrainsHolder.SetActive(true);
        References.AvailableTrains.SetActive(true);
        InitShortcuts(destination, GetError(destination) == TrainDispatchError.None);
        InitTrains(destination);
    }

    public override void Dispose()
    {
        References.Destination.Close();
        base.Dispose();
    }
}
