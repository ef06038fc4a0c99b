namespace Hollowmere.Ui;

/// <summary>What the cards of all kinds of offers ask and do.</summary>
public static class ShopOfferUtils
{
    /// <summary>How much of white the upper end of a card's field has.</summary>
    const float Light = 0.4f;

    /// <summary>The container that the lesson of the second region gives.</summary>
    const int LessonContainer = 4;

    /// <summary>Then it costs nothing, and the server sends it when the lesson ends.</summary>
    public static bool IsFreeInTutorial(this OfferContainerDefinition offer, PresentationContext context) =>
        offer.Id == LessonContainer && context.GetManager<TutorialManager>()?.IsAnyTutorialActive(TutorialModel.TriggerRegion2Containers) == true;

    /// <summary>The first offer of an event that sells this, with its pack.</summary>
    public static (SpecialOfferData? Offer, SpecialOfferPack? Pack) GetFirstSpecialOfferFor(
        ItemCategory itemCategory, int itemValue, PresentationContext context) =>
        (from offer in context.Shop.GetSpecialOffers(static offer => offer.Definition.ShopElement == SpecialOfferShopElement.Factory)
         from pack in context.Shop.GetShownPacks(offer)
         where pack.Definition.Reward.HasItem(itemCategory, itemValue)
         select (offer, pack)).FirstOrDefault();

    public static void BuyInStore(ReferenceId product, PresentationContext context)
    {
        using var reference = context.Payments.GetProductReference(product);
        reference.Buy();
    }

    /// <summary>What the player gets for it in his region.</summary>
    public static Reward GetScaledReward(this OfferSpecialPackDefinition pack, PresentationContext context) =>
        context.GameModel.ScaleRewardByPlayerRegion(pack.Reward);

    /// <summary>The same; for a subscription, with all its deliveries.</summary>
    public static Reward GetWholeReward(this OfferSpecialPackDefinition pack, PresentationContext context) =>
        context.GameModel.ScaleRewardByPlayerRegion(
            new([pack.Reward, .. Enumerable.Repeat(pack.SubscriptionReward, pack.SubscriptionRewardCount)]));

    public static ContainerDefinition? FindContainer(this Reward reward, PresentationContext context) =>
        reward.First(ItemCategory.Container) is { } item ? context.Definitions.Get<ContainerDefinition>(item.Value) : null;

    public static string DescribeContents(this ContainerDefinition container) => container switch
    {
        { IsTrainOnlyContainer: true } => "shop.holds_train".Translate(),
        { IsTrainPartsOnlyContainer: true } => "shop.holds_parts".Translate(),
        _ => "shop.holds_both".Translate(container.TrainRarityChance.Sum()),
    };

    /// <summary>The first train that is certain, with or without a container around it.</summary>
    public static TrainDefinition? FindTrain(this Item item, PresentationContext context) => item.Id switch
    {
        ItemCategory.Container when context.Definitions.Get<ContainerDefinition>(item.Value).SpecificTrains is [var only] =>
            context.Definitions.Find<TrainDefinition>(only),
        _ => item.TryGetTrain(context, out var train) ? train : null,
    };

    public static TrainDefinition? FindTrain(this Reward reward, PresentationContext context) =>
        reward.Select(item => item.FindTrain(context)).FirstOrDefault(static train => train != null);

    public static bool IsBoost(this Item item) => item.Id is ItemCategory.Boost or ItemCategory.EventBoost or ItemCategory.EndlessBoost;

    /// <summary>Its preview compares tickets with and without it.</summary>
    public static bool IsTicketBoost(this Item item, PresentationContext context) => item.IsBoost()
        && context.Definitions.Get<BoostDefinition>(item.Value).Category
            is BoostCategory.TicketGeneratingTime or BoostCategory.TicketGeneratingCapacity;

    /// <summary>Whether the server sends something for it that is unpacked on the turntable.</summary>
    public static bool NeedsTurntable(this Reward reward) => reward.HasItems(ItemCategory.Container) || reward.HasItems(ItemCategory.Train);

    public static string DescribeLeft(int count) => $"{count}x {"GUI1056".Translate().Uppercase()}";

    /// <summary>Colours the field behind an offer's picture.</summary>
    public static void Shade(this Image field, Color color) => (field.Color, field.Bottom) = (Color.Lerp(color, Color.White, Light), color);

    /// <summary>Counts down to the end of an offer; an end that is more than a year away is not worth showing.</summary>
    public static bool ShowExpiry(this CountdownBehaviour countdown, DateTime? end)
    {
        const int FarDays = 366;
        if (end is not { } time || time == DateTime.MinValue || (time - countdown.Context.ServerTime).Days > FarDays) return false;
        countdown.Init(time, "GUI344".Translate());
        return true;
    }

    /// <summary>Asks first when the pack hires somebody who is at work already, or who will have nothing to do. Whether it has asked.</summary>
    public static bool TryOpenDispatcherConfirmation(
        this SpecialOfferPack pack, PresentationContext context, Func<bool> isAvailable, Action onPurchaseConfirmed)
    {
        if (DescribeNeedlessHire(pack.Definition.Reward, context) is not { } message) return false;
        bool namesPrice = pack.Price.IsArticle() && !context.Settings.ConfirmsPaymentOf(pack.Price.Article);      // twice looks like paying twice
        var question = new BasicConfirmationStrategy(message) { Holds = isAvailable, Price = namesPrice ? pack.Price.Article : default };
        context.Popups.Open(new ConfirmationParameters(question, onPurchaseConfirmed));
        return true;
    }

    static string? DescribeNeedlessHire(Reward reward, PresentationContext context)
    {
        var hires = reward.Where(static item => item.Id == ItemCategory.TemporaryDispatcher).ToList();
        var names = hires.ToLookup(
            hire => context.GetModel<IDispatcherModel>().IsActive(ContentCategory.Regular, hire.Value),
            hire => hire.GetVisuals(context).Name.Translate());
        if (!names.Contains(true))
        {
            bool isHire = hires.Count > 0 || reward.HasItems(ItemCategory.EventDispatcher) || reward.HasItems(ItemCategory.EndlessDispatcher);
            return isHire && !context.Dispatchers.HasTrainForAnother(ContentCategory.Regular) ? "shop.hire_all_the_same".Translate() : null;
        }
        string duration = TimeSpan.FromSeconds(hires[^1].Amount).InWords();
        string message = "GUI641".Translate(string.Join(", ", names[true]), duration);
        if (names.Contains(false))
            message += "<br><br>" + "GUI642".Translate(string.Join(", ", names[false]), duration);
        return message;
    }
}
