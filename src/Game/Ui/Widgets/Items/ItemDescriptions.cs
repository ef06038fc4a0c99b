/*
 * Turns an item into the translated text that ItemView shows in its tooltip. Describe takes the
 * kind text of the train that FindShownTrain returns, if there is one, and otherwise picks a text
 * by the item's category. Unlocked content goes through FindUnlock and then DescribeUnlock, which
 * picks again by the unlock's own category. An empty string means that there is nothing to add;
 * ItemView then hides the tooltip icon and shows at most the name.
 */
namespace Hollowmere.Ui;

/// <summary>Describes what a reward holds, in addition to its name.</summary>
public static class ItemDescriptions
{
    /// <summary>Returns the translated description.</summary>
    public static string Describe(this Item item, PresentationContext context) =>
        item.FindShownTrain(context)?.GetKindText() ?? item.Id switch
        {
            ItemCategory.EventBoost => $"{"GUI1300".Translate()}<br>{item.EffectOfBoost(context)}",
            ItemCategory.Boost or ItemCategory.EndlessBoost =>
                $"{"GUI1301".Translate()} {item.GetVisuals(context).Description}<br>{item.EffectOfBoost(context)}",
            ItemCategory.Container => context.Definitions.Get<ContainerDefinition>(item.Value).DescribeContents(),
            ItemCategory.CityBuilding => "reward.building".Translate(),
            ItemCategory.TemporaryDispatcher or ItemCategory.EventDispatcher or ItemCategory.EndlessDispatcher =>
                $"{"GUI226".Translate()}<br>{item.GetVisuals(context).Description}",
            ItemCategory.DestinationMultiplier => "GUI475".Translate(item.Amount),
            ItemCategory.GenerateJob => "GUI540".Translate(),
            ItemCategory.Article => context.Definitions.Get<ArticleDefinition>(item.Value).DescriptionLocaKey.TranslateOrDefault(),
            ItemCategory.Consumable => context.Definitions.Get<ConsumableDefinition>(item.Value).DescriptionLocaKey.TranslateOrDefault(),
            ItemCategory.UnlockedContent => DescribeUnlock(item.FindUnlock(context), context),
            ItemCategory.GuildReward => DescribeGift(context.Definitions.Get<GuildRewardDefinition>(item.Value).Reward[0], context),
            _ => "",
        };

    /// <summary>Returns, for example, "12 Machines".</summary>
    public static string AmountAndName(this Item item, PresentationContext context) =>
        $"{item.Amount:N0} {item.GetVisuals(context).Name.Translate()}";

    /// <summary>Returns the train that the item is, or that comes with it.</summary>
    public static TrainDefinition? FindShownTrain(this Item item, PresentationContext context) =>
        item.FindTrain(context) ?? (item.FindUnlock(context) is { ContentCategory: UnlockedContentCategory.Train } unlock
            ? context.Definitions.Find<TrainDefinition>(unlock.ContentId)
            : null);

    /// <summary>
    /// A null unlock matches none of the named categories and so ends in the empty string. So does
    /// a destination or factory whose definition isn't found, because its guard fails and the
    /// switch goes on to the last arm.
    /// </summary>
    static string DescribeUnlock(UnlockedContentDefinition? unlock, PresentationContext context) => unlock?.ContentCategory switch
    {
        UnlockedContentCategory.Destination when context.Definitions.Find<DestinationDefinition>(unlock.ContentId) is { } place =>
            "GUI459".Translate(place.Article.NameLocaKey.Translate()),
        UnlockedContentCategory.JobLocation => "GUI540".Translate(),
        UnlockedContentCategory.Avatar => "GUI873".Translate(),
        UnlockedContentCategory.CityBuilding => "reward.building".Translate(),
        UnlockedContentCategory.Factory when context.Definitions.Find<FactoryDefinition>(unlock.ContentId) is { } factory =>
            "reward.factory".Translate(string.Join(", ", factory.Products.Select(product => NameOf(product.Id, context)))),
        UnlockedContentCategory.Milestone => "pass.upper_row".Translate(),
        UnlockedContentCategory.RewardPassDeluxeVisuals => "pass.deluxe_gives".Translate(),
        _ => "",
    };

    static string NameOf(int article, PresentationContext context) =>
        context.Definitions.Get<ArticleDefinition>(article).NameLocaKey.Translate();

    /// <summary>
    /// Describe passes only the first item of the guild reward, so the text names that one, with
    /// its amount in front.
    /// </summary>
    static string DescribeGift(Item item, PresentationContext context) =>
        "guild.gift_for_all".Translate(item.AmountAndName(context));

    /// <summary>
    /// Reads the item's value as a boost id, so it suits only the boost categories, for which
    /// Describe calls it.
    /// </summary>
    static string EffectOfBoost(this Item item, PresentationContext context) =>
        context.Definitions.Get<BoostDefinition>(item.Value).Format(BoostDescriptionFormat.Long, context);

    /// <summary>
    /// The category is checked first because the value is an id whose meaning depends on it: an
    /// article with value 7 must not find unlock 7. The result is null for other categories and for
    /// unknown ids.
    /// </summary>
    public static UnlockedContentDefinition? FindUnlock(this Item item, PresentationContext context) =>
        item.Id == ItemCategory.UnlockedContent ? context.Definitions.Find<UnlockedContentDefinition>(item.Value) : null;
}
