/*
 * Fits scenery and particles to a community contest. On each refresh, CommunityStages passes a
 * stage index to its MeshSwitcher; the subclasses derive it from the team's progress or the round,
 * and register the events that call for a refresh. The particle colour depends on the player's
 * team alone, whether or not a contest is running.
 */
namespace Hollowmere.World;

/// <summary>Something that grows while teams compete. When there is no contest, it has its first stage.</summary>
public abstract class CommunityStages : RefreshingView
{
    [Wire] public MeshSwitcherBehaviour MeshSwitcher { get; private set; } = null!;

    [Wire]
    protected int CommunityId { get; private set; }

    protected int Stages => MeshSwitcher.Meshes.Count;

    /// <summary>
    /// Called only while the contest is valid. The index may be out of range, because SelectMesh
    /// clamps it.
    /// </summary>
    protected abstract int StageOf(EventData contest);

    protected override void Refresh()
    {
        var contest = Context.GetModel<IEventModel>().GetByCommunityId(CommunityId);
        MeshSwitcher.SelectMesh(contest?.Activity.IsValid(Context.ServerTime) == true ? StageOf(contest) : 0);
    }
}

/// <summary>Something that grows with the points of the player's team.</summary>
public sealed class GlobalEventMeshSwitcherBehaviour : CommunityStages
{
    protected override void WhenCreated()
    {
        RefreshOn<LeaderboardEvents.OnLeaderboardUpdated>(e => e.Id.CommunityId == CommunityId);
        RefreshOn<CommunityEvents.OnTeamSelected>();
    }

    /// <summary>
    /// The cast drops the fraction, so the last look needs the full 100 percent: with 5 stages, 100
    /// / 100 * 4 gives index 4.
    /// </summary>
    protected override int StageOf(EventData contest) =>
        (int)(Context.GetModel<ICommunityModel>().TryGetPlayerTeamProgress(CommunityId) / 100 * (Stages - 1));
}

/// <summary>Something that grows with each round of the contest.</summary>
public sealed class RoundsMeshSwitcherBehaviour : CommunityStages
{
    protected override void WhenCreated() => RefreshOn<EventPresentationEvents.OnActiveRoundChanged>();

    /// <summary>
    /// Round 1 gives index 0, and rounds beyond the number of looks stay at the last one.
    /// </summary>
    protected override int StageOf(EventData contest) => contest.GetContestBoard(Context.ServerTime).Round - 1;
}

/// <summary>Gives particles the colour of the player's team.</summary>
public sealed class CommunityParticleColorBehaviour : RefreshingView
{
    [Wire]
    public sealed class TeamColor
    {
        public int TeamId { get; set; }
        public Color Color { get; set; }
    }

    [Wire] public int CommunityId { get; private set; }
    [Wire] public List<TeamColor> Colors { get; private set; } = [];
    [Wire] public List<Particles> ParticleSystems { get; private set; } = [];

    protected override void WhenCreated() => RefreshOn<CommunityEvents.OnTeamSelected>();

    protected override void Refresh()
    {
        int? team = Context.GetModel<ICommunityModel>().FindCommunity(CommunityId)?.TeamId;
        // Without a team nothing matches, and the particles keep their colour. If a team is listed
        // twice, its last entry wins.
        if (Colors.FindLast(color => color.TeamId == team) is not { } own) return;
        foreach (var system in ParticleSystems) system.StartColor = own.Color;
    }
}
