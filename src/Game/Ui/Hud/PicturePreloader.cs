namespace Hollowmere.Ui;

/// <summary>
/// Prepares pictures in the background that will soon be needed: those of the main windows and of trains with an offer, and the turntable
/// behind the shop. Pictures of models are rendered on this machine, which takes too long at the moment when a window opens.
/// </summary>
public sealed class PicturePreloader : OrvelKestraBehavior<PresentationContext>
{
    /// <summary>Seconds until the first picture, so that the screen appears smoothly, and between two pictures.</summary>
    const float Before = 1, Between = 0.05f;

    protected override void WhenEnabled() => Run(Prepare());

    IEnumerator<Wait> Prepare()
    {
        yield return Wait.Seconds(Before);
        Context.Screens.GetSpecificScreen<TurntableWorldScreenBehaviour>()?.PrepareModels();
        foreach (var picture in OfOffers().Concat(OfModels()).OfType<PictureSprite>().Distinct().ToList())
        {
            if (picture.Prepare()) continue;
            yield return Wait.Until(() => Context.Popups.IsEmpty() && picture.Prepare());
            yield return Wait.Seconds(Between);
        }
    }

    IEnumerable<Sprite?> OfOffers() =>
        new[] { TrainOfferMarker.Sale, TrainOfferMarker.Pass }.Select(id => Context.Assets.GetSpriteOrDefault(id, null));

    /// <summary>
    /// The pictures of the player's trains and factories, the goods up to their level, the rewards of jobs, tasks and offers, and the
    /// houses for their city.
    /// </summary>
    IEnumerable<Sprite?> OfModels()
    {
        var trains = new List<TrainData>();
        Context.GetModel<ITrainModel>().GetTrains(trains);
        int level = Context.GetModel<IPlayerModel>().Level;
        var goods = (Context.Definitions.Get<ArticleDefinition>() ?? []).Where(article =>
            article.Category is ArticleCategory.RawMaterial or ArticleCategory.Product && article.LevelFrom <= level);
        return trains.Select(static train => train.Definition.PreviewSpriteId).Concat(goods.Select(static good => good.PreviewSpriteId))
            .Concat(Context.OpenFactories().Select(static factory => factory.Definition.SpriteId))
            .Concat(Rewards().SelectMany(static reward => reward.Items ?? []).Select(item => item.GetVisuals(Context).SpriteId))
            .Concat(Houses(level)).Select(id => Context.Assets.GetSpriteOrDefault(id, null));
    }

    IEnumerable<string> Houses(int level)
    {
        var city = Context.GetModel<ICityLoopModel>();
        return (Context.Definitions.Get<RegionDefinition>(region => region.LevelFrom <= level) ?? [])
            .SelectMany(region => city.GetBuildingsShopOffersForRegion(region.Ordering))
            .Select(static offer => offer.BuildingDefinition.GetSpriteId(offer.InitialBuildingLevel))
            .Concat(city.GetBuildingsInInventory().Select(static house => house.Definition.GetSpriteId(house.Level)));
    }

    IEnumerable<Reward> Rewards()
    {
        var (jobs, lists) = (new List<JobData>(), new List<TaskListData>());
        Context.GetModel<IJobModel>().GetJobs(jobs);
        Context.GetModel<ITaskListModel>().GetAll(lists);
        var offers = Context.Shop.GetSpecialOffers(offer => offer.IsAvailableForPurchase(Context.ServerTime));
        return jobs.Select(static job => job.Reward).Concat(lists.SelectMany(static list => list.Tasks).Select(static task => task.Reward))
            .Concat(offers.SelectMany(static offer => offer.Packs).Select(static pack => pack.Definition.Reward));
    }
}
