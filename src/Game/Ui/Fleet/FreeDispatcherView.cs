using Utils.Layout.VirtualLayout;

namespace Hollowmere.Ui;

/// <summary>Stands for a dispatcher without a train.</summary>
public sealed class FreeDispatcherView : Behaviour, IVirtualLayoutElement<TrainFleetEntry>
{
    public Component Component => this;

    public bool IsHandled(TrainFleetEntry data) => data.Data == null && data.OfferCategory == 0;

    public void Init(TrainFleetEntry data) { }
}
