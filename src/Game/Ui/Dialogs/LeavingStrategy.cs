namespace Hollowmere.Ui;

/// <summary>Asks whoever leaves the game, and leads him to trains that could still be unloaded or sent.</summary>
public sealed class LeavingStrategy() : ConfirmationStrategy("GUI327".Translate())
{
    const double DoubleClick = 0.4;

    (int Loaded, int Ready, int Away) _shown;
    double _heldAt;

    public override void Init(PresentationContext context, ConfirmationReferences references)
    {
        base.Init(context, references);
        references.HeaderText.Value = "GUI326".Translate();
        var (loaded, ready, away) = _shown = Count(context);
        InitConfirmButton("leaving.leave".Translate());
        var (label, count) = loaded > 0 ? ("leaving.loaded", loaded) : ready > 0 ? ("leaving.ready", ready) : ("GUI191", away);
        references.ShowFigure(label, "steam-mixed", $"{count:N0}", context);
        var fares = new FareGuide(context);
        if (loaded > 0)
        {
            references.DescriptionText.Value = "leaving.unload".Translate(loaded);
            references.ShowOther(
                "dispatch.unload".Translate(),
                () => context.UnloadTrains(ContentCategory.Regular, references.OtherButton.Transform.Position), staysOpen: true);
        }
        else if (ready > 0)
        {
            references.DescriptionText.Value = "leaving.trains".Translate(ready);
            if (fares.FindNow() is { Count: > 0 } trips)
            {
                ShowFares(trips);
                references.ShowOther("board.send_all".Translate(), fares.SendAll, staysOpen: true);
            }
            else references.ShowOther("fleet.find_job".Translate(), () => context.Popups.Open(new JobListParameters()));
        }
        else if (fares.FindSoon() is { Trips.Count: > 0 } soon)
        {
            references.DescriptionText.Value = "leaving.soon".Translate(soon.Trips.Count, soon.Wait.FromNow());
            ShowFares(soon.Trips);
            references.ShowOther("dispatch.watch".Translate(), () => context.Popups.Open(new TrainFleetParameters(ContentCategory.Regular)));
        }

        void ShowFares(List<FareTrip> trips) =>
            references.ShowFigure("board.fare", "coin", $"{trips.Sum(static trip => trip.Fare):N0}", context);
    }

    /// <summary>Trains come home while he thinks. Who clicks twice still finds the same button: "Leave" would come under his pointer.</summary>
    public override void Update()
    {
        if (Count(Context) == _shown) _heldAt = Clock.Now;
        else if (Clock.Now - _heldAt > DoubleClick) Init(Context, References);
    }

    static (int Loaded, int Ready, int Away) Count(PresentationContext context) => (
        context.GetModel<ITrainModel>().CountWaitingForUnload(ContentCategory.Regular),
        context.Dispatchers.CountReady(ContentCategory.Regular),
        context.GetModel<ITrainModel>().CountEnRoute(ContentCategory.Regular));
}
