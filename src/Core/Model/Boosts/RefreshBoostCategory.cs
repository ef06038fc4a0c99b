namespace Hollowmere.Models.Boosts;

public readonly record struct RefreshBoostCategoryInput : ICommandInputData;

/// <summary>Removes expired boosts. The server does the same by itself.</summary>
[Command]
public sealed class RefreshBoostCategory : CommandBase<GameModelContext, RefreshBoostCategoryInput>
{
    protected override ICommandOutputData Execute(RefreshBoostCategoryInput input)
    {
        // First adds the free tickets up to now: boosts that made them come faster are about to be removed.
        Context.Get<TicketModel>().CatchUp();
        Context.Get<BoostModel>().Refresh(Context.ServerTime);
        return CommandOutput.Client;
    }
}
