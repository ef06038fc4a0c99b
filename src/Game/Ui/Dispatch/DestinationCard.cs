using Corvane.Common.Localization;
using Corvane.Common.Utils;
using Hollowmere.Models.Boosts;
using Hollowmere.Models.Destinations;
using Hollowmere.Models.Warehouse;
using Hollowmere.Presentation;

namespace Hollowmere.Ui;

/// <summary>What a destination gives, how far it is, and what the player has of it.</summary>
public sealed class DestinationCard : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Text _titleText = null!;
    [Wire] Text _articleText = null!;
    [Wire] Text _ownedText = null!;
    [Wire] Text _boostMultiplierText = null!;
    [Wire] StylizedText _travelTimeText = null!;
    [Wire] Image _placeImage = null!;
    [Wire] Image _articleImage = null!;
    [Wire] UiRect _boostedVisualsHolder = null!;

    DestinationData _data = null!;

    public void Init(DestinationData data)
    {
        _data = data;
        _titleText.Value = data.Definition.NameLocaKey.Translate();
        _articleText.Value = data.Definition.Article.NameLocaKey.Translate();
        Context.Assets.LoadSprite(_placeImage, data.Definition);
        Context.Assets.LoadSprite(_articleImage, data.Definition.Article);
        InitTravelTime();
        InitBoost();
        ShowOwned();
        RegisterEvent<WarehouseEvents.OnArticleChanged>(OnArticleChanged);
    }

    public void Close() => UnregisterEvent<WarehouseEvents.OnArticleChanged>(OnArticleChanged);

    void InitTravelTime()
    {
        var (boosts, now) = (Context.GetModel<IBoostModel>(), Context.ServerTime);
        decimal multiplier = boosts.GetMultiplier(BoostCategory.DestinationDuration, _data.ContentCategoryId, now);
        _travelTimeText.Set((_data.TravelDuration * (double)multiplier).Format(TimeSpanFormat.HighestNonZero));
        _travelTimeText.Boostify(() => boosts.IsBoosted(BoostCategory.DestinationDuration, _data.ContentCategoryId, now));
    }

    void InitBoost()
    {
        var boost = _data.GetIncomeBoost(Context);
        _boostedVisualsHolder.SetActive(boost != null);
        if (boost != null) _boostMultiplierText.Value = boost.Definition.Format(BoostDescriptionFormat.ValueOnly, Context);
    }

    void OnArticleChanged(WarehouseEvents.OnArticleChanged e)
    {
        if (e.ArticleId == _data.ArticleId) ShowOwned();
    }

    void ShowOwned() => _ownedText.Value = Context.GetModel<IWarehouseModel>().GetAmount(_data.ArticleId).ToString("N0", System.Globalization.CultureInfo.CurrentCulture);
}
