namespace Hollowmere.Models.Tickets;

public readonly record struct UseTicketData(string Category, int Count) : ICommandInputData;

[Command("Ticket:Use")]
public sealed class UseTicketCommand : CommandBase<GameModelContext, UseTicketData>
{
    protected override ValidationResult Validate(UseTicketData input)
    {
        var tickets = Context.Get<TicketModel>();
        if (tickets.Find(input.Category) is not { } ticket) return Fail(TicketErrors.DoesNotExist);

        // A negative count would add tickets.
        return input.Count >= 1 && tickets.CanUse(ticket.ArticleId, Context.ServerTime) ? Pass() : Fail(TicketErrors.NotUsable);
    }

    protected override ICommandOutputData Execute(UseTicketData input)
    {
        var tickets = Context.Get<TicketModel>();
        tickets.Remove(new Article(tickets.Find(input.Category)!.ArticleId, input.Count), Context.ServerTime);
        return CommandOutput.Server;
    }
}
