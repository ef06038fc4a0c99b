namespace Hollowmere.Ui;

/// <summary>
/// Fills the dispatch popup for a place where trains fetch goods. There is no customer and no story, and every train will do.
/// </summary>
public sealed class DispatchToDestinationStrategy(TrainDispatchStrategyParameters parameters, DestinationData destination)
    : TrainDispatchStrategy(parameters, destination)
{
    public override void Init()
    {
        InitDispatchers();
        InitDepot(Error == TrainDispatchError.None);
        References.DialogueBubble.SetActive(false);
        InitArticlePanel();
        ShowTrains();
        InitTrains(destination.IsTrainLocked(Context));
        InitCard();
        PushBoostIndicator(
            BoostTargets.Article(destination.ArticleId),
            BoostTargets.ArticleCategory(destination.Definition.Article.Category),
            new(BoostCategory.DestinationDuration, destination.ContentCategoryId),
            new(BoostCategory.DestinationIncome, destination.LocationId));
    }

    void InitCard()
    {
        References.StoryButton.SetActive(false);
        References.Job.SetActive(false);
        References.GuildJob.SetActive(false);
        References.Destination.SetActive(true);
        References.Destination.Init(destination);
    }
}
