namespace Hollowmere.Models.Tickets;

public readonly record struct PurchaseTicketData(string Category) : ICommandInputData;

[Command("Ticket:Purchase")]
public sealed class PurchaseTicket : CommandBase<GameModelContext, PurchaseTicketData>
{
    protected override ValidationResult Validate(PurchaseTicketData input)
    {
        if (Find(input) is not { } ticket) return Fail(TicketErrors.DoesNotExist);
        return Context.Get<WarehouseModel>().HasEnough(PriceOf(ticket)) ? Pass() : Fail(WarehouseErrors.NotEnoughMaterials);
    }

    protected override ICommandOutputData Execute(PurchaseTicketData input)
    {
        var ticket = Find(input)!;
        var price = PriceOf(ticket);
        var warehouse = Context.Get<WarehouseModel>();
        warehouse.Remove(price);
        warehouse.Add(new Article(ticket.ArticleId, 1));
        Context.EventAggregator.TriggerAsync(new CommonEvents.OnSpendVirtualCurrency(price, CommonEvents.ItemName.BuyTicket));
        return CommandOutput.Server;
    }

    TicketDefinition? Find(PurchaseTicketData input) => Context.Get<TicketModel>().Find(input.Category);

    static Article PriceOf(TicketDefinition ticket) => new(Articles.Gems, (int)MathF.Floor((float)ticket.Article.GemPrice));
}
