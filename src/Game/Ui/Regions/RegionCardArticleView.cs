using Corvane.Common.Utils;
using Hollowmere.Models.Destinations;
using Hollowmere.Presentation;

namespace Hollowmere.Ui;

/// <summary>Leads to the place in a region where an article is fetched.</summary>
public sealed class RegionCardArticleView : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Image _articleImage = null!;

    /// <summary>Fills up until trains may go there again.</summary>
    [Wire] Image _articleImageFill = null!;
    [Wire] Button _button = null!;

    public void Init(DestinationDefinition destination, bool isLocked)
    {
        var (data, now) = (Context.GetModel<IDestinationModel>().ById(destination.Id), Context.ServerTime);
        bool isUsedUp = !isLocked && data?.IsTrainLimitReached(now) == true;
        Context.Assets.LoadSprite(_articleImage, destination.Article);
        Context.Assets.LoadSprite(_articleImageFill, destination.Article);
        _articleImage.Effect = isLocked || isUsedUp ? UiLook.Gray : UiLook.Plain;
        _articleImageFill.SetActive(isUsedUp);
        _articleImageFill.Fill = isUsedUp ? data!.GetTrainLimitNormalizedProgress(now) : 0;
        _button.Interactable = !isLocked;
        _button.SetOnClickListener(() => Context.ScreenNavigator.NavigateToLocation(destination.LocationId, LocationParameters.ZoomIn));
    }
}
