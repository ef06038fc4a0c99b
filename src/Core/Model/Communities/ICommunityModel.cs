/*
 * Lets readers ask whether the player has a team in a community.
 */
namespace Hollowmere.Models.Communities;

public interface ICommunityModel : IReadOnlyModel
{
    bool HasPlayerJoinedTeam(int communityId);
}
