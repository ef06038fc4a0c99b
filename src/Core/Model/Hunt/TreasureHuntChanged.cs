namespace Hollowmere.Models.Hunt;

public sealed class TreasureHuntChangeData : ICommandData
{
    public TreasureHuntSessionData? TreasureHunt { get; set; }
}

[BackendCommand("TreasureHunt:Change")]
public sealed class TreasureHuntChanged : BackendCommandBase<GameModelContext, TreasureHuntChangeData>
{
    protected override void Execute(TreasureHuntChangeData data)
    {
        if (data.TreasureHunt is { } hunt) Context.Get<TreasureHuntModel>().Update(hunt);
    }
}
