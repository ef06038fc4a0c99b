using Corvane.Common.Utils;
using Hollowmere.Models.Features;
using Hollowmere.Models.Jobs;
using Hollowmere.Models.Trains;
using Hollowmere.Presentation;

namespace Hollowmere.Ui;

/// <summary>Fills the dispatch popup for one kind of target.</summary>
public abstract class TrainDispatchStrategy(PresentationContext context, TrainDispatchReferences references) : IDisposable
{
    protected PresentationContext Context { get; } = context;
    protected TrainDispatchReferences References { get; } = references;

    /// <summary>Again whenever something has changed.</summary>
    public abstract void Init();

    public virtual void Dispose()
    {
        References.IndicatorsPanel.Close();
        GC.SuppressFinalize(this);
    }

    protected TrainDispatchError GetError(ITripTarget target) =>
        Context.GetModel<ITrainModel>().GetTripTargetDispatchErrorState(Context.ServerTime, target);

    protected void InitTrains(ITripTarget target)
    {
        References.IndicatorsPanel.Init(target);
        References.Requirements.Init(target.Requirements);
        References.AvailableTrains.Init(target);
        References.TripInfoText.Init(target);
    }

    /// <summary>The ways out when no train can be sent.</summary>
    protected void InitShortcuts(ITripTarget target, bool showDepot)
    {
        References.DispatchersPanel.Init(target, GetError(target));
        bool hasDepot = showDepot && Context.HasFeature(Feature.Depot) && Context.Popups.Has(PopupIds.Depot);
        References.DepotPanel.SetActive(hasDepot);
        if (hasDepot) References.DepotPanel.Init(target);
    }
}
