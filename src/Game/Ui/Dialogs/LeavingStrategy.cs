namespace Hollowmere.Ui;

/// <summary>Asks whoever leaves the game, and leads him to the departure board while trains could still be sent.</summary>
public sealed class LeavingStrategy() : ConfirmationStrategy("GUI327".Translate())
{
    public override void Init(PresentationContext context, ConfirmationReferences references)
    {
        base.Init(context, references);
        references.HeaderText.Value = "GUI326".Translate();
        int idle = CountIdle(context), away = context.GetModel<ITrainModel>().CountEnRoute(ContentCategory.Regular);
        InitConfirmButton("leaving.leave".Translate());
        references.ShowFigure(idle > 0 ? "leaving.at_home" : "GUI191", "steam-mixed", $"{(idle > 0 ? idle : away):N0}", context);
        if (idle <= 0) return;
        references.DescriptionText.Value = "leaving.trains".Translate(idle);
        references.ShowOther("leaving.send".Translate(), () => context.Popups.Open(new ArrivalsDeparturesParameters()));
    }

    /// <summary>Trains at home for which there is a dispatcher.</summary>
    static int CountIdle(PresentationContext context)
    {
        using var loan = ListPool<TrainData>.Get(out var idle);
        var trains = context.GetModel<ITrainModel>();
        trains.GetTrains(idle, train => trains.CanBeDispatched(train.InstanceId, context.ServerTime));
        return Math.Min(idle.Count, context.GetManager<DispatcherPresenter>()!.CountAvailable(ContentCategory.Regular));
    }
}
