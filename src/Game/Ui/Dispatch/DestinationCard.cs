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
    [Wire] Text _roomText = null!;
    [Wire] Slider _roomSlider = null!;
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
        _travelTimeText.ShowTravelTime(data, Context);
        InitBoost();
        ShowStock();
        RegisterEvent<WarehouseEvents.OnArticleChanged>(OnArticleChanged);
    }

    public void Close() => UnregisterEvent<WarehouseEvents.OnArticleChanged>(OnArticleChanged);

    void InitBoost()
    {
        var boost = _data.GetIncomeBoost(Context);
        _boostedVisualsHolder.SetActive(boost != null);
        if (boost != null) _boostMultiplierText.Value = boost.Definition.Format(BoostDescriptionFormat.ValueOnly, Context);
    }

    void OnArticleChanged(WarehouseEvents.OnArticleChanged e) => ShowStock();

    void ShowStock()
    {
        var warehouse = Context.GetModel<IWarehouseModel>();
        _ownedText.Value = $"{warehouse.GetAmount(_data.ArticleId):N0}";
        _roomText.Value = $"{warehouse.Occupancy:N0} / {warehouse.Capacity:N0}";
        _roomSlider.Value = (float)warehouse.Occupancy / warehouse.Capacity;
    }
}
