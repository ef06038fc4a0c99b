namespace Hollowmere.Models.Milestones;

public partial interface IMilestoneModel : IReadOnlyModel
{
    /// <summary>The player's state on a track, new if need be; null for id 0.</summary>
    MilestoneData? ById(int id);
}

public sealed partial class MilestoneData
{
    public int Progress { get; set; }
}
