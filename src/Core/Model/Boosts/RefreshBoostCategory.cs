namespace Hollowmere.Models.Boosts;

public readonly record struct RefreshBoostCategoryInput : ICommandInputData;

/// <summary>Removes expired boosts. The server does the same by itself.</summary>
[Command]
public sealed class RefreshBoostCategory : CommandBase<GameModelContext, RefreshBoostCategoryInput>
{
    protected override ICommandOutputData Execute(RefreshBoostCategoryInput input)
    {
        Context.Get<TicketModel>().CatchUp();                            // before the boosts that made tickets faster are removed
        Context.Get<BoostModel>().Refresh(Context.ServerTime);
        return CommandOutput.Client;
    }
}
