namespace Hollowmere.Ui;

/// <summary>A ribbon with a short advertising text on an offer.</summary>
public sealed class OfferRibbon : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Text _text = null!;
    [Wire] FourwayGradient _gradient = null!;

    public void Init(OfferPresentationDefinition? presentation)
    {
        this.SetActive(!string.IsNullOrEmpty(presentation?.RibbonText));
        if (presentation == null) return;
        _text.Value = Context.ParseOrTranslate(presentation.RibbonText) ?? "";
        var colors = string.IsNullOrEmpty(presentation.RibbonGradientRaw)
            ? new(presentation.BadgeColor, presentation.BadgeColor)
            : presentation.RibbonGradient;
        _gradient.SetTopLeftToBottomRight(colors.From, colors.To);
    }
}

/// <summary>The round seal that says what an offer is worth.</summary>
public sealed class ShopOfferPackBadgeElement : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Image _badgeImage = null!;

    /// <summary>The picture of a badge that has only a text.</summary>
    [Wire] Sprite _plainSeal = null!;
    [Wire] Text _badgeTitleText = null!;

    /// <param name="pack">Provides the picture or the text if the presentation has none.</param>
    public void Init(OfferPresentationDefinition? presentation, OfferSpecialPackDefinition? pack = null)
    {
        string sprite = presentation?.BadgeSpriteId is { Length: > 0 } own ? own : pack?.UiBadgeSprite ?? "";
        string text = presentation?.BadgeText is { Length: > 0 } words ? words : pack?.UiBadgeText ?? "";
        this.SetActive(sprite + text != "");
        _badgeImage.Sprite = sprite == "" ? _plainSeal : Context.Assets.GetSprite(sprite);
        _badgeTitleText.Value = Context.ParseOrTranslate(text) ?? "";
    }
}

/// <summary>A small label with one number. It is hidden while there is none.</summary>
public abstract class NumberElement : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Text _text = null!;

    /// <summary>Shows a number, and the largest that it can become if that is given.</summary>
    protected void Show(int number, int most = 0)
    {
        this.SetActive(number > 0);
        _text.Value = most > 0 ? $"{number}/{most}" : $"{number}";
    }
}

/// <summary>The number of a region. For event trains, which run in any region, it is the number of the player's region.</summary>
public class RegionElement : NumberElement
{
    public void Init(int region) =>
        Show(region == TrainPresenter.EventTrainRegion ? Context.GetModel<IPlayerModel>().Region?.Ordering ?? 0 : region);
}

/// <summary>The number of the region from which a container's trains come.</summary>
public sealed class ContainerRegionBadgeElement : RegionElement
{
    public void Init(ContainerDefinition? container) => Init(container switch
    {
        null or { AreSameRegion: false } or { IsTrainPartsOnlyContainer: true } => 0,
        { TrainRegions: [var region, ..] } => region,
        { SpecificTrains: [var train, ..] } => Context.Definitions.Get<TrainDefinition>(train).Region,
        _ => TrainPresenter.EventTrainRegion,
    });
}

/// <summary>How strong a train is when it is new, and can become.</summary>
public class TrainCapacityElement : NumberElement
{
    public void Init(int count, int maxCount) => Show(count, maxCount);
    public void Init(TrainDefinition? train) => Init(train?.MinPower() ?? 0, train?.MaxPower() ?? 0);
}

public sealed class ContainerPowerBadgeElement : TrainCapacityElement
{
    public void Init(ContainerDefinition? container)
    {
        (int power, int most) = container is { IsTrainOnlyContainer: true } ? container.GetPower() : default;
        Init(power, most);
    }
}

public sealed class PopulationElement : NumberElement
{
    /// <summary>Shows how many people live in a building that a reward contains.</summary>
    public void Init(Item? building)
    {
        int level = building is { Id: ItemCategory.CityBuilding } house ? Math.Max(1, house.Amount) : 0;
        Show(Context.Definitions.Find<CityLoopPopulationIncomeDefinition>(level)?.Population ?? 0);
    }
}

/// <summary>The icons of a train's era, and of the event or guild to which the train belongs.</summary>
public sealed class TrainEraElement : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Image _contentCategoryImage = null!;

    [Wire]
    public Image EraImage { get; private set; } = null!;

    public void Init(TrainDefinition? train)
    {
        this.SetActive(train != null);
        if (train == null) return;
        Context.Assets.LoadSprite(EraImage, train.Era.SpriteId);
        Context.Assets.LoadSprite(_contentCategoryImage, train.ContentCategorySpriteId(Context));
    }
}

/// <summary>How long a boost of the kind that a tab sells still runs.</summary>
public sealed class ActiveBoostElement : RefreshingView
{
    [Wire] CountdownBehaviour _countdown = null!;

    /// <summary>Shown while such a boost runs, and while none does. Both are hidden if the tab sells no boosts.</summary>
    [Wire] UiRect _activeHolder = null!, _inactiveHolder = null!;

    string? _category;

    public void Init(int boostId)
    {
        _category = Context.Definitions.Find<BoostDefinition>(boostId)?.Category;
        Refresh();
    }

    protected override void WhenCreated() => RefreshOn<BoostEvents.OnBoostCategoryChanged>(e => e.Category == _category);

    protected override void Refresh()
    {
        var running = new List<BoostData>();
        Context.GetModel<IBoostModel>().GetBoosts(
            running, boost => boost.Definition.Category == _category && boost.IsRunning(Context.ServerTime));
        _activeHolder.SetActive(running.Count > 0);
        _inactiveHolder.SetActive(_category != null && running.Count == 0);
        if (running.MinBy(static boost => boost.ExpiresAt) is { } first) _countdown.ShowTimeLeft(first);
    }
}
