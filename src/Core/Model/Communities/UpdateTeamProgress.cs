namespace Hollowmere.Models.Communities;

public sealed class UpdateTeamProgressData : ICommandData
{
    /// <summary>The player's team. Only the community and the progress in this record are read.</summary>
    public CommunitySessionData Team { get; set; } = new();
}

[BackendCommand("CommunityTeam:Progress:Update")]
public sealed class UpdateTeamProgress : BackendCommandBase<GameModelContext, UpdateTeamProgressData>
{
    protected override void Execute(UpdateTeamProgressData data) =>
        Context.Get<CommunityModel>().UpdateProgress(data.Team.CommunityId, data.Team.Progress);
}
