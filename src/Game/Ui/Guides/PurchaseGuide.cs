namespace Hollowmere.Ui;

/// <summary>Finds what the player should best spend their gold on.</summary>
sealed class PurchaseGuide(PresentationContext context)
{
    /// <summary>
    /// If the player has at least this share of a price, they should save for the rest, and not spend the gold on something else: the rest
    /// comes within a day.
    /// </summary>
    const double WithinReach = 0.5;

    /// <summary>
    /// An upgrade is only suggested if the gold would pay for this many levels of the train. The player then has more gold than they use.
    /// </summary>
    const int StepsToSpare = 2;

    /// <summary>
    /// Returns the best purchase; null if the gold should be saved. A line whose next level soon pays for itself comes first, then another
    /// dispatcher, since one more train on its way is worth more than a stronger one. Gold is saved for both if little is missing, until
    /// the player reaches the next level, or until temporary dispatchers have left.
    /// </summary>
    /// <param name="isNewcomer">Whether the player is new, and isn't led to lines yet.</param>
    public Goal? Find(bool isNewcomer)
    {
        var warehouse = context.GetModel<IWarehouseModel>();
        int level = context.GetModel<IPlayerModel>().Level, gold = warehouse.GetAmount(Articles.Gold);
        var guide = new UpgradeGuide(context);
        var line = isNewcomer ? null : guide.FindLine(gold / WithinReach);
        if (line != null && warehouse.HasEnough(line.LevelDefinition.Next!.Price!)) return GoalOf(line);
        if (FindDispatcher(level + 1, gold / WithinReach) == null) return line != null ? null : FindUpgrade(guide, isNewcomer);
        return FindDispatcher(level, gold) is { } next && context.Dispatchers.HasTrainForAnother(ContentCategory.Regular)
            ? GoalOf(next)
            : null;
    }

    /// <summary>
    /// Returns the next permanent dispatcher, if this much gold pays for it at this level, and there are more trains than dispatchers.
    /// </summary>
    OfferPermanentDispatcherDefinition? FindDispatcher(int level, double gold)
    {
        const int category = ContentCategory.Regular;
        var dispatchers = context.GetModel<IDispatcherModel>();
        return context.HasFeature(Feature.Shop) && context.GetModel<ITrainModel>().Count > dispatchers.GetPermanentSlots(category)
            && dispatchers.GetNextPermanent(category) is { } next
            && next.PriceArticles.Zip(next.LevelsFrom).Any(one =>
                one.First.Id == Articles.Gold && one.First.Amount <= gold && one.Second <= level)
            ? next
            : null;
    }

    Goal GoalOf(OfferPermanentDispatcherDefinition dispatcher) => new(
        $"dispatcher {dispatcher.Level}", "hud.goal.dispatcher".Translate(), "dispatcher/inspector",
        context.GetModel<IDispatcherModel>().GetPermanentSlots(ContentCategory.Regular), dispatcher.SlotsCount, IsReady: false,
        () => context.ScreenNavigator.ToShop(ContentCategory.Regular, ShopCategory.Dispatcher, null));

    Goal GoalOf(DestinationData line) => new(
        $"line {line.Definition.Id}", "hud.goal.line".Translate(line.LocaKey.Translate()), "richer_destination",
        line.Level, line.Definition.LastLevel!.Level, IsReady: false,
        () => context.Popups.Open(new DestinationParameters(line.Definition.Id)));

    Goal? FindUpgrade(UpgradeGuide guide, bool isNewcomer)
    {
        if (!context.HasFeature(Feature.Depot)
            || (isNewcomer ? guide.FindCheapest(StepsToSpare) : guide.FindTrain(StepsToSpare)) is not { } train) return null;
        var definition = train.Definition;
        return new(
            $"upgrade {train.InstanceId}", "hud.goal.upgrade".Translate(definition.NameLocaKey.Translate()),
            definition.PreviewSpriteId, train.Level, definition.MaxLevel, IsReady: false,
            () => context.ScreenNavigator.NavigateToTrainView(definition, train, showNavigation: true));
    }
}
