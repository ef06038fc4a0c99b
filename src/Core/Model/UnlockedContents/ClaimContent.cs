namespace Hollowmere.Models.UnlockedContents;

public readonly record struct ClaimContentData(int DefinitionId) : ICommandInputData;

[Command("UnlockedContent:Claim")]
public sealed class ClaimContent : CommandBase<GameModelContext, ClaimContentData>
{
    protected override ICommandOutputData Execute(ClaimContentData input)
    {
        Context.Get<UnlockedContentModel>().Claim(input.DefinitionId, Context.ServerTime, true);
        return CommandOutput.Server;
    }
}
