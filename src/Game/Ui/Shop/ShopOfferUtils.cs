namespace Hollowmere.Ui;

/// <summary>What the cards of all kinds of offers have in common.</summary>
public static class ShopOfferUtils
{
    /// <summary>How much white is mixed into the upper end of the field behind a picture, from 0 to 1.</summary>
    const float Light = 0.4f;

    /// <summary>Whether a container costs nothing because its lesson is running. The server sends it when the lesson ends.</summary>
    public static bool IsFreeInTutorial(this OfferContainerDefinition offer, PresentationContext context) =>
        offer.Id == OfferContainerDefinition.LessonOffer
        && context.GetManager<TutorialManager>()?.IsAnyTutorialActive(TutorialModel.TriggerRegion2Containers) == true;

    /// <summary>Returns the first factory offer with a pack that contains this item, and the pack.</summary>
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

    /// <summary>Shows what the player has bought in the popup for packs, or in that for boosts if there is nothing else.</summary>
    public static void ShowBought(this PresentationContext context, Reward reward)
    {
        if (reward.All(static item => item.IsBoost())) context.Popups.Open(new BoostActivatedParameters(reward));
        else context.Popups.Open(new PackReceivedParameters(reward));
    }

    /// <summary>Returns the pack's reward, scaled for the player's region.</summary>
    public static Reward GetScaledReward(this OfferSpecialPackDefinition pack, PresentationContext context) =>
        context.GameModel.ScaleRewardByPlayerRegion(pack.Reward);

    /// <summary>Returns the scaled reward. For a subscription, it includes all deliveries.</summary>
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

    /// <summary>Returns the train that the item is, or the only one that its container can give; null if there is none.</summary>
    public static TrainDefinition? FindTrain(this Item item, PresentationContext context) =>
        item.TryGetTrain(context, out var train) ? train : null;

    public static TrainDefinition? FindTrain(this Reward reward, PresentationContext context) =>
        reward.Select(item => item.FindTrain(context)).FirstOrDefault(static train => train != null);

    public static bool IsBoost(this Item item) => item.Id is ItemCategory.Boost or ItemCategory.EventBoost or ItemCategory.EndlessBoost;

    /// <summary>Whether the item boosts tickets. Its preview compares the tickets with and without it.</summary>
    public static bool IsTicketBoost(this Item item, PresentationContext context) => item.IsBoost()
        && context.Definitions.Get<BoostDefinition>(item.Value).Category
            is BoostCategory.TicketGeneratingTime or BoostCategory.TicketGeneratingCapacity;

    /// <summary>Whether the reward contains something that the server sends and that is opened on the turntable.</summary>
    public static bool NeedsTurntable(this Reward reward) => reward.HasItems(ItemCategory.Container) || reward.HasItems(ItemCategory.Train);

    public static string DescribeLeft(int count) => $"{count}x {"GUI1056".Translate().Uppercase()}";

    /// <summary>Colours the field behind an offer's picture.</summary>
    public static void Shade(this Image field, Color color) => (field.Color, field.Bottom) = (Color.Lerp(color, Color.White, Light), color);

    /// <summary>
    /// Counts down to the end of an offer. Returns false, and shows nothing, if it has none or it is more than a year away.
    /// </summary>
    public static bool ShowExpiry(this CountdownBehaviour countdown, DateTime? end)
    {
        const int FarDays = 366;
        if (end is not { } time || time == DateTime.MinValue || (time - countdown.Context.ServerTime).Days > FarDays) return false;
        countdown.Init(time, "GUI344".Translate());
        return true;
    }

    /// <summary>
    /// Asks for confirmation if the pack hires a dispatcher who is active already, or who will have nothing to do. Returns whether it has
    /// asked.
    /// </summary>
    public static bool TryOpenDispatcherConfirmation(
        this SpecialOfferPack pack, PresentationContext context, Func<bool> isAvailable, Action onPurchaseConfirmed)
    {
        if (DescribeNeedlessHire(pack.Definition.Reward, context) is not { } message) return false;
        // if two questions name the price, it looks as if the player paid twice
        bool namesPrice = pack.Price.IsArticle() && !context.Settings.ConfirmsPaymentOf(pack.Price.Article);
        var question = new BasicConfirmationStrategy(message) { Holds = isAvailable, Price = namesPrice ? pack.Price.Article : default };
        context.Popups.Open(new ConfirmationParameters(question, onPurchaseConfirmed));
        return true;
    }

    /// <summary>
    /// Whether the pack hires a dispatcher for whom the player has no train. More time for a dispatcher who is hired already always has a
    /// use.
    /// </summary>
    public static bool HiresInVain(Reward reward, PresentationContext context) =>
        reward.Any(static item =>
            item.Id is ItemCategory.TemporaryDispatcher or ItemCategory.EventDispatcher or ItemCategory.EndlessDispatcher)
        && !reward.Any(item => item.Id == ItemCategory.TemporaryDispatcher
            && context.GetModel<IDispatcherModel>().IsActive(ContentCategory.Regular, item.Value))
        && !context.Dispatchers.HasTrainForAnother(ContentCategory.Regular);

    static string? DescribeNeedlessHire(Reward reward, PresentationContext context)
    {
        var hires = reward.Where(static item => item.Id == ItemCategory.TemporaryDispatcher).ToList();
        var names = hires.ToLookup(
            hire => context.GetModel<IDispatcherModel>().IsActive(ContentCategory.Regular, hire.Value),
            hire => hire.GetVisuals(context).Name.Translate());
        if (!names.Contains(true)) return HiresInVain(reward, context) ? "shop.hire_all_the_same".Translate() : null;
        string duration = TimeSpan.FromSeconds(hires[^1].Amount).InWords();
        string message = "GUI641".Translate(string.Join(", ", names[true]), duration);
        if (names.Contains(false))
            message += "<br><br>" + "GUI642".Translate(string.Join(", ", names[false]), duration);
        return message;
    }
}
