namespace Hollowmere.Ui;

/// <summary>Containers that the shop always sells. The player pays for them in the roulette.</summary>
public sealed class ContainerOffer(
    PresentationContext context, OfferContainerDefinition definition, Action? onCloseRoulette = null) : IOffer
{
    /// <summary>The lowest chance in per cent with which a rarity gives the card its colour.</summary>
    const int FairChance = 10;

    public event Action? OnPurchased { add { } remove { } }

    public int Id => definition.Id;
    public string? NameLocaKey => definition.NameLocaKey;
    public int Priority => definition.Priority;
    public int LevelFrom => definition.LevelFrom;
    public IReadOnlyList<Price> Prices =>
        [new Price(definition.IsFreeInTutorial(context) ? definition.Price.WithAmount(0) : definition.Price)];
    public Reward Reward { get; } = definition.GetReward();
    public DateTime AvailableFrom => context.GetModel<IShopModel>().GetOfferContainerAvailableFrom(definition);
    public DateTime AvailableTo => DateTime.MaxValue;
    public int VideoRewardId => VideoRewardCategory.OfferContainer;
    public string? SpriteId => Container.ContainerType.SpriteId;

    public Color BackgroundColor =>
        Container.TrainRarityChance.ToList().FindLastIndex(static chance => chance >= FairChance) is >= 0 and var best
            ? context.Definitions.Get<RarityDefinition>(best + 1).UiBackgroundColor
            : Container.ContainerType.BackgroundColor;

    public OfferPresentationDefinition? PresentationDefinition =>
        context.Definitions.Find<OfferPresentationDefinition>(definition.OfferPresentationId);

    ContainerDefinition Container => context.Definitions.Get<ContainerDefinition>(definition.Containers[^1]);

    public void ShowPreview() => context.Popups.Open(new ContainerDropsParameters(Reward));

    public void OnShowRoulette()
    {
        if (!PriceTag.TryInviteToAccount(Prices[0], context)) context.ScreenNavigator.NavigateToTrainRoulette(definition, onCloseRoulette);
    }
}
