namespace Hollowmere.Server;

/// <summary>Refuses the rewards of a pass to players who have not bought it, whatever the game asks for.</summary>
sealed class PassClaims : Life
{
    public PassClaims(GameServer _)
    {
        Before<CollectMilestoneCommandInput>(IsEntitled);
        Before<CollectMilestoneDoubleCommandInput>(IsEntitled);
        Before<CollectMilestoneViaVideoCommandInput>(IsEntitled);
        Before<CollectEndlessChestParameters>((player, claim) => IsEntitled(player, claim));
    }

    static bool IsEntitled(Player player, ICommandInputData claim) => player.Model.IsEntitledTo(claim);
}
