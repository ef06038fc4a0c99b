namespace Hollowmere.Server;

/// <summary>What a pass holds is for who has bought it, whatever a game asks for.</summary>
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
