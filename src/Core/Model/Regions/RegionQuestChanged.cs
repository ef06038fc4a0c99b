namespace Hollowmere.Models.Regions;

public sealed class RegionQuestChangedData : ICommandData
{
    public RegionQuestSessionData? Quest { get; set; }
}

[BackendCommand("Region:Quest:Change")]
public sealed class RegionQuestChanged : BackendCommandBase<GameModelContext, RegionQuestChangedData>
{
    protected override void Execute(RegionQuestChangedData data)
    {
        if (data.Quest is { } quest) Context.Get<RegionModel>().Update(quest);
    }
}
