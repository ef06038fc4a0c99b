namespace Hollowmere.Models.Dispatchers;

/// <summary><c>DefinitionId</c> is that of an <see cref="OfferTemporaryDispatcherDefinition"/>.</summary>
public record TemporaryDispatcherHireInput(int DefinitionId) : ICommandInputData;

public sealed record TemporaryDispatcherHireImmediateInput(int DefinitionId) : TemporaryDispatcherHireInput(DefinitionId);

[Command("TemporaryDispatcher:Hire")]
public sealed class TemporaryDispatcherHireCommand : CommandBase<GameModelContext, TemporaryDispatcherHireInput>
{
    protected override ValidationResult Validate(TemporaryDispatcherHireInput data) => Validate(data, Context);
    protected override ICommandOutputData? Execute(TemporaryDispatcherHireInput data) => Execute(data, Context);

    public static ValidationResult Validate(TemporaryDispatcherHireInput data, GameModelContext context)
    {
        if (context.Definitions.Find<OfferTemporaryDispatcherDefinition>(data.DefinitionId) is not { } offer)
            return Fail(DispatcherErrors.DispatcherNotFound);
        if (offer.Price.IsVideo()
            && context.ServerTime < context.Get<DispatcherModel>().GetVideoAvailableTime(offer.ContentCategoryId))
            return Fail(DispatcherErrors.VideoNotAvailable);
        if (!offer.Price.IsOrvelCoins() && !context.Get<WarehouseModel>().HasEnough(offer.Price))
            return Fail(DispatcherErrors.NotEnoughArticles);
        return Pass();
    }

    public static ICommandOutputData Execute(TemporaryDispatcherHireInput data, GameModelContext context)
    {
        var offer = context.Definitions.Get<OfferTemporaryDispatcherDefinition>(data.DefinitionId);
        if (offer.Price.IsOrvelCoins())
        {
            // The dispatcher is hired after the server has charged the coins.
            context.GetReadOnly<IBonusCoinsModel>().SetActivePendingStatus();
            return CommandOutput.Server;
        }
        Pay(offer, context);
        var dispatchers = context.Get<DispatcherModel>();
        var now = context.ServerTime;
        if (offer.Price.IsVideo()) dispatchers.SetVideoRewardTimeFromNow(offer.ContentCategoryId, now);
        dispatchers.Extend(offer.ContentCategoryId, offer.DispatcherId, now, TimeSpan.FromSeconds(offer.Duration));
        return CommandOutput.Server;
    }

    static void Pay(OfferTemporaryDispatcherDefinition offer, GameModelContext context)
    {
        context.Get<WarehouseModel>().Remove(offer.Price);
        if (offer.Price.Id == Articles.Gems)
            context.EventAggregator.TriggerAsync(
                new CommonEvents.OnSpendVirtualCurrency(offer.Price, CommonEvents.ItemName.BuyTemporaryDispatcher));
    }
}

[Command("TemporaryDispatcher:Hire", SendImmediately = true)]
public sealed class TemporaryDispatcherHireImmediateCommand : CommandBase<GameModelContext, TemporaryDispatcherHireImmediateInput>
{
    protected override ValidationResult Validate(TemporaryDispatcherHireImmediateInput data) =>
        TemporaryDispatcherHireCommand.Validate(data, Context);

    protected override ICommandOutputData? Execute(TemporaryDispatcherHireImmediateInput data) =>
        TemporaryDispatcherHireCommand.Execute(data, Context);
}
