namespace Hollowmere.Ui;

/// <summary>Shows that a train brings an article by itself on a logistics track, and which one.</summary>
public sealed class TrainLogistics : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Image _assignedArticle = null!;

    /// <param name="train">The element is hidden if this is null, or if the train is not on a logistics track.</param>
    public void Init(TrainData? train)
    {
        var route = train == null ? default : Context.GetModel<ITrainModel>().GetRoute(train.InstanceId);
        bool isOnTrack = train != null && route.RouteType == RouteCategory.LogisticsTrack;
        this.SetActive(isOnTrack);
        if (isOnTrack && Context.GetModel<ILogisticsModel>().Get(route.DefinitionId) is { } track)
            Context.Assets.LoadArticleSprite(_assignedArticle, track.Definition.ArticleId);
    }
}
