namespace Hollowmere.Models.MessageBoard;

public readonly record struct MarkMessageAsReadInput(string MessageId) : ICommandInputData;

[Command("Message:MarkAsRead")]
public sealed class MarkMessageAsReadCommand : CommandBase<GameModelContext, MarkMessageAsReadInput>
{
    protected override ICommandOutputData? Execute(MarkMessageAsReadInput input)
    {
        var board = Context.Get<MessageBoardModel>();
        if (board.GetMessage(input.MessageId) is not { } message) return null;
        board.MarkMessageAsRead(message);
        return CommandOutput.Server;
    }
}

public readonly record struct ClaimMessageRewardInput(string MessageId) : ICommandInputData;

[Command("Message:ClaimReward")]
public sealed class ClaimMessageRewardCommand : CommandBase<GameModelContext, ClaimMessageRewardInput>
{
    protected override ICommandOutputData? Execute(ClaimMessageRewardInput input)
    {
        var board = Context.Get<MessageBoardModel>();
        if (board.GetMessage(input.MessageId) is not { Claimed: false } message) return null;
        if (!Context.CanAddReward(message.Reward)) return null;

        Context.AddReward(message.Reward, RewardOptions.None);
        board.MarkMessageAsClaimed(message);
        return CommandOutput.Server;
    }
}
