namespace Hollowmere.Ui;

/// <summary>A dispatcher who is hired for a limited time, for articles or coins. One who came with a pack has no price.</summary>
public class TemporaryDispatcherOfferView : DispatcherOfferView
{
    List<OfferTemporaryDispatcherDefinition> _offers = [];

    protected TemporaryDispatcherDefinition Definition { get; private set; } = null!;
    protected int Category => Definition.ContentCategoryId;

    /// <summary>When the dispatcher can be hired again; in the past if there is nothing to wait for.</summary>
    protected virtual DateTime AvailableFrom => default;

    /// <summary>The first of the dispatchers who are required for this one and not hired.</summary>
    TemporaryDispatcherDefinition? MissingColleague =>
        Context.Definitions.Find<TemporaryDispatcherDefinition>(
            Definition.RequiredDispatcherIds.FirstOrDefault(id => !Dispatchers.IsActive(Category, id)));

    public void Init(TemporaryDispatcherDefinition definition)
    {
        Definition = definition;
        _offers = [.. (Context.Definitions.GetOfferTemporaryDispatcherDefinitions(definition.Id) ?? []).Take(Prices.Count)];
        News.Init(ShopOf(Category), _offers.Find(static offer => offer.Price.IsVideo())?.Id ?? 0);
        Bind();
    }

    public bool Sells(int offerId) => _offers.Exists(offer => offer.Id == offerId);

    protected override void Draw()
    {
        var end = Dispatchers.GetExpiration(Category, Definition.Id);
        bool isHired = end > Context.ServerTime, isLocked = MissingColleague != null;
        ShowPerson(Definition);
        ShowColor(!isHired && isLocked ? Settings.LockedTemporaryColor : _offers.Count > 0 ? Settings.TemporaryColor : Settings.EventColor);
        ShowState(Describe(), isLocked: !isHired && isLocked, end);
        string caption = AvailableFrom > Context.ServerTime ? "GUI253" : isHired ? "shop.hire_longer" : "shop.hire_for";
        ShowPrices(isHired && isLocked ? [] : [.. _offers.Select(offer => caption.Translate(DurationOf(offer)))]);
        foreach (var (offer, price) in _offers.Zip(Prices)) InitBuyButton(price.Button, offer);
        RefreshAt(Definition.RequiredDispatcherIds.Select(id => Dispatchers.GetExpiration(Category, id)).Append(end).Append(AvailableFrom));
    }

    protected virtual PriceTag CreateTag(OfferTemporaryDispatcherDefinition offer) => new(offer.Price, () => MissingColleague == null)
    {
        AvailableFrom = AvailableFrom,
        IsTransaction = transaction => transaction.IsMatch(offer),
        Question = () => Dispatchers.IsCheaperForGood(Category, offer.Price)
            ? $"{"GUI029".Translate()} {"shop.for_good_costs_less".Translate()}"
            : null,
    };

    /// <summary>Called if the player clicks a price that they can't pay.</summary>
    protected virtual void OnDisabledBuyClicked(OfferTemporaryDispatcherDefinition offer)
    {
        if (MissingColleague != null) Context.Notifications.Show(Describe());
        else if (offer.Price.IsArticle()) Context.Shop.TryResolveInsufficient(offer.Price, ResolveInsufficientOptions.ShowFloatingText);
    }

    static string DurationOf(OfferTemporaryDispatcherDefinition offer) =>
        offer.Duration < 0 ? "GUI1681".Translate() : TimeSpan.FromSeconds(offer.Duration).InWords();

    string Describe()
    {
        bool isHired = Dispatchers.IsActive(Category, Definition.Id);
        if (MissingColleague is { } colleague)
            return (isHired ? "shop.longer_with" : "GUI434").Translate(colleague.NameLocaKey.Translate().Colorize(Settings.UnlockColor));
        return isHired ? DescribeGain(Category) : DescribeUse(Category, Context);
    }

    void InitBuyButton(BuyButtonBehaviour button, OfferTemporaryDispatcherDefinition offer) =>
        ShowPrice(
            CreateTag(offer), button, isMain: false,
            Dispatchers.IsActive(Category, Definition.Id) || Context.Dispatchers.HasTrainForAnother(Category),
            () => Hire(offer), () => OnDisabledBuyClicked(offer));

    void Hire(OfferTemporaryDispatcherDefinition offer)
    {
        PlayDispatcherPurchasedAnimation(
            Category, DispatcherCategory.Temporary, isNew: !offer.Price.IsOrvelCoins() && !Dispatchers.IsActive(Category, Definition.Id));
        Context.ProcessCommand(
            offer.Price.IsOrvelCoins() ? new TemporaryDispatcherHireImmediateInput(offer.Id) : new TemporaryDispatcherHireInput(offer.Id));
    }
}

/// <summary>A dispatcher who is hired for a video, and then not again for some time.</summary>
public sealed class VideoDispatcherOfferView : TemporaryDispatcherOfferView
{
    protected override DateTime AvailableFrom => Dispatchers.GetVideoAvailableTime(Category);

    /// <summary>Whether a video is all that the dispatcher costs.</summary>
    public static bool IsFor(TemporaryDispatcherDefinition dispatcher, PresentationContext context) =>
        context.Definitions.GetOfferTemporaryDispatcherDefinitions(dispatcher.Id) is [var only] && only.Price.IsVideo();

    protected override PriceTag CreateTag(OfferTemporaryDispatcherDefinition offer) => base.CreateTag(offer) with
    {
        VideoRewardId = Context.Definitions.Get<ContentCategoryDefinition>(Category).DispatcherVideoRewardId,
    };

    protected override void OnDisabledBuyClicked(OfferTemporaryDispatcherDefinition offer)
    {
        var wait = AvailableFrom - Context.ServerTime;
        if (wait > TimeSpan.Zero) Context.Notifications.Show($"{"GUI253".Translate()} {wait.Format(TimeSpanFormat.HighestTwo)}");
        else base.OnDisabledBuyClicked(offer);
    }
}

/// <summary>A dispatcher for players with an account. For all others, the card leads to the popup that offers an account.</summary>
public sealed class OrvelDispatcherOfferView : TemporaryDispatcherOfferView
{
    protected override void WhenCreated()
    {
        base.WhenCreated();
        RefreshOn<OrvelIdEvents.OnOrvelIdRegistered>();
    }

    protected override void Draw()
    {
        base.Draw();
        if (Context.GetModel<IGameModel>().HasOrvelIdRegistered || Dispatchers.IsActive(Category, Definition.Id)) return;
        Prices[0].Caption.Value = "GUI1217".Translate();
        Prices[0].Button.Init(ButtonStyle.Secondary, () => Context.Popups.Open(new OrvelIdPromotionParameters("GUI1490")))
            .SetContent("GUI271".Translate());
    }
}
