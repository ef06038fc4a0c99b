namespace Hollowmere.Ui;

/// <summary>Leads to the place in a region where an article is fetched.</summary>
public class RegionCardArticleView : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Button _button = null!;

    /// <summary>Says what opens the way there.</summary>
    [Wire] DisabledButtonCallback _lockedNotice = null!;

    [Wire]
    protected Image ArticleImage { get; private set; } = null!;

    public virtual void Init(DestinationDefinition destination, bool isLocked)
    {
        Context.Assets.LoadSprite(ArticleImage, destination.Article);
        ArticleImage.Effect = isLocked ? UiLook.Gray : UiLook.Plain;
        _button.Interactable = !isLocked;
        if (isLocked && Context.GetModel<IDestinationModel>().ById(destination.Id) is { } data)
            (_lockedNotice.FloatingTextLocaToShow, _lockedNotice.Argument) = Context.FindOpening(data);
        _button.SetOnClickListener(() => RegionTravel.To(Context, destination.RegionId, destination.LocationId));
    }
}

/// <summary>Leads to a place to which only a limited number of trains may go.</summary>
public sealed class RegionCardLimitedArticleView : RegionCardArticleView
{
    /// <summary>A picture that fills up until trains may go there again.</summary>
    [Wire] Image _articleImageFill = null!;

    public override void Init(DestinationDefinition destination, bool isLocked)
    {
        base.Init(destination, isLocked);
        var (data, now) = (Context.GetModel<IDestinationModel>().ById(destination.Id), Context.ServerTime);
        bool isUsedUp = !isLocked && data?.IsTrainLimitReached(now) == true;
        _articleImageFill.SetActive(isUsedUp);
        if (!isUsedUp) return;
        Context.Assets.LoadSprite(_articleImageFill, destination.Article);
        (ArticleImage.Effect, _articleImageFill.Fill) = (UiLook.Gray, data!.GetTrainLimitNormalizedProgress(now));
    }
}
