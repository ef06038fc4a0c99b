namespace Hollowmere.Models.Tickets;

public sealed class TicketChangedData : ICommandData
{
    public TicketSessionData Ticket { get; set; } = new();
}

[BackendCommand("Ticket:Change")]
public sealed class TicketChangedCommand : BackendCommandBase<GameModelContext, TicketChangedData>
{
    protected override void Execute(TicketChangedData data) => Context.Get<TicketModel>().Update(data.Ticket);
}
