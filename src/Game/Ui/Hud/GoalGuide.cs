/*
 * Works out where a click should take the player: to the next step of a job, or to the place where
 * a kind of task is done. For a job, `NextStep` tests the job's state, then the trains, then the
 * warehouse, and the first case that applies decides. Only when the stock falls short does it look
 * for a source of the article. For tasks, `Lead` puts the result of `WayTo` on a button. Nothing
 * is remembered between calls, so a step or button reflects the moment it was made and has to be
 * requested again after a change.
 */
namespace Hollowmere.Ui;

/// <summary>Knows where the player must go to get on with a goal.</summary>
sealed class GoalGuide(PresentationContext context)
{
    ITrainModel Trains => context.GetModel<ITrainModel>();
    IPlayerModel Player => context.GetModel<IPlayerModel>();

    public void Visit(ILocationContent place) =>
        context.ScreenNavigator.NavigateToLocation(place, LocationParameters.OpenAndZoomIn);

    /// <summary>None when the job only waits to be collected, or nothing can be done for it.</summary>
    public GoalStep? NextStep(JobData job)
    {
        if (job.IsCollectable(context.ServerTime)) return null;
        // Reached only by a finished job that can't be collected yet; no further delivery is
        // needed, so the player is shown the trains.
        if (job.IsFinished()) return Wait(job);
        // Must precede the check for full slots: with every slot taken and one train waiting, the
        // player would otherwise be told to wait although they can unload.
        if (Trains.CountWaitingForUnload(ContentCategory.Regular) > 0) return Step("hud.step.unload", job, from => context.UnloadTrains(ContentCategory.Regular, from));
        // Comes before the look at the stock, because even a full warehouse doesn't help while no
        // train can leave.
        if (Trains.AreSlotsFull(ContentCategory.Regular, context.ServerTime) || Trains.CountDispatchable(ContentCategory.Regular) == 0)
            return Wait(job);
        if (HasAllFor(job)) return Step("hud.step.deliver", job, () => Visit(job));
        // Without a source, a partial delivery still counts: with 20 in stock and 50 needed, the
        // step is to deliver; with 0 there is none.
        return StepToSource(job) ?? (Stored(job) > 0 ? Step("hud.step.deliver", job, () => Visit(job)) : null);
    }

    /// <summary>Whether the warehouse holds what the job still needs.</summary>
    public bool HasAllFor(JobData job) => !job.IsFinished() && Stored(job) >= job.GetRemainingAmount();

    /// <summary>Where tasks of this kind are done; none while the player cannot go there.</summary>
    public Action? WayTo(string? action) => action switch
    {
        "dispatch_train" or "deliver_goods" or "earn_gold" when Player.Region is { } region =>
            () => context.ScreenNavigator.NavigateToRegion(region),
        "collect_job" or "collect_express_job" or "accept_contract" => () => context.Popups.Open(new JobListParameters()),
        "upgrade_train" when context.HasFeature(Feature.Depot) =>
            () => context.Popups.Open(new DepotPopupParameters(Player.Region?.Ordering ?? 0)),
        "collect_whistle" => context.ScreenNavigator.NavigateToMainStationBuilding,
        "spin_wheel" when context.HasFeature("lucky_wheel") => context.ScreenNavigator.NavigateToLuckyWheel,
        "load_ship" when context.HasFeature(Feature.ShipLoop) => () => context.ScreenNavigator.NavigateToDock(),
        "run_logistics" when context.HasFeature(Feature.LogisticsCenter) => context.ScreenNavigator.NavigateToLogisticsCenter,
        "unload_train" => ShowFleet,
        "upgrade_building" when context.City.IsUnlocked => context.City.ShowNextUpgrade,
        "open_box" when context.HasFeature("shop") && context.Popups.Has(PopupIds.Shop) =>
            () => context.ScreenNavigator.ToShop(ContentCategory.Regular, ShopCategory.Container, null),
        "order_product" or "collect_product" when context.GetModel<IFactoryModel>().GetMostPressing(context) is { } factory =>
            () => context.ScreenNavigator.ToFactory(factory, 0),
        _ => null,
    };

    /// <summary>A button on a task's card. It is not there when there is nothing to be done.</summary>
    public void Lead(Button button, TaskData task)
    {
        // Decided here and not at the click, so a task that is completed later keeps its button
        // until this is called again.
        var way = task.IsDone ? null : WayTo(task.Type);
        button.SetActive(way != null);
        button.SetOnClickListener(() =>
        {
            // Popups close first, since the way may itself open one, which would otherwise be
            // closed again.
            context.Popups.CloseAll(instant: false);
            way?.Invoke();
        });
    }

    GoalStep? StepToSource(JobData job)
    {
        int article = job.ArticleId;
        var sources = (context.Definitions.Get<DestinationDefinition>(one => one.ArticleId == article) ?? [])
            .Select(one => context.GetModel<IDestinationModel>().ById(one.Id));
        // Cargo under way counts as well: if 50 are needed, 20 stored and 30 travelling mean
        // waiting, but 29 travelling mean another trip.
        if (sources.FirstOrDefault(one => one?.IsVisible(context.GameModel) == true) is { } source)
            return Stored(job) + CountOnTheWay(article) >= job.GetRemainingAmount() ? Wait(job) : Step("hud.step.fetch", job, () => Visit(source));
        // A factory is considered only if no visible destination supplies the article, and only
        // from the level it requires.
        if (context.GetModel<IFactoryModel>().GetByArticleId(article) is { } factory && factory.LevelFrom <= Player.Level)
            return Step("hud.step.make", job, () => context.ScreenNavigator.ToFactory(factory.Id, article));
        return null;
    }

    int Stored(JobData job) => context.GetModel<IWarehouseModel>().GetAmount(job.ArticleId);

    int CountOnTheWay(int articleId)
    {
        using var loan = ListPool<TrainData>.Get(out var trains);
        Trains.GetEnRoute(trains, ContentCategory.Regular);
        // The sum is taken before the method returns, so the query is done with the pooled list
        // when `using` gives it back.
        return trains.Where(train => Trains.RequireCollect(train.InstanceId)).Select(train => Trains.GetCargo(train.InstanceId))
            .Where(cargo => cargo.Id == articleId).Sum(static cargo => cargo.Amount);
    }

    /// <summary>
    /// `GoalsPanel` treats a step marked as waiting like no step when it decides whether to suggest
    /// a purchase.
    /// </summary>
    GoalStep Wait(JobData job) => Step("hud.step.wait", job, ShowFleet) with { IsWaiting = true };

    GoalStep Step(string key, JobData job, Action go) => Step(key, job, _ => go());

    GoalStep Step(string key, JobData job, Action<Vector3> go) => new(context.Localization.Translate(key, job.Article.NameLocaKey.Translate()), go);

    void ShowFleet() => context.Popups.Open(new TrainFleetParameters(ContentCategory.Regular));
}
