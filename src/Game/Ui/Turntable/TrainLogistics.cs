namespace Hollowmere.Ui;

/// <summary>Says that a train brings something by itself, and what.</summary>
public sealed class TrainLogistics : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Image _assignedArticle = null!;

    /// <param name="train">None hides it, as does one that waits for orders.</param>
    public void Init(TrainData? train)
    {
        var route = train == null ? default : Context.GetModel<ITrainModel>().GetRoute(train.InstanceId);
        bool isOnTrack = train != null && route.RouteType == RouteCategory.LogisticsTrack;
        this.SetActive(isOnTrack);
        if (isOnTrack && Context.GetModel<ILogisticsModel>().Get(route.DefinitionId) is { } track)
            Context.Assets.LoadArticleSprite(_assignedArticle, track.Definition.ArticleId);
    }
}
