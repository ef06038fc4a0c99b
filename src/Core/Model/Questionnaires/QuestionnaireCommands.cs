using Hollowmere.Backend;

namespace Hollowmere.Models.Questionnaires;

public readonly record struct VoteAnswer(int QuestionId, int Key);

public readonly record struct VoteInput(int DefinitionId, VoteAnswer[] Answers) : ICommandInputData;

/// <summary>The reward comes from the server.</summary>
[Command("Questionnaire:Vote")]
public sealed class Vote : CommandBase<GameModelContext, VoteInput>
{
    protected override ValidationResult Validate(VoteInput input)
    {
        if (Context.Get<QuestionnaireModel>().IsAnswered(input.DefinitionId)) return Fail(QuestionnaireErrors.AlreadyVoted);
        return Context.Definitions.Find<QuestionnaireDefinition>(input.DefinitionId) is null ? Fail(QuestionnaireErrors.Undefined) : Pass();
    }

    protected override ICommandOutputData Execute(VoteInput input)
    {
        Context.Get<QuestionnaireModel>().Answer(input.DefinitionId);
        return CommandOutput.Server;
    }
}

public sealed class VotesReceivedData : ICommandData
{
    public int QuestionId { get; set; }
    public List<QuestionData> Data { get; set; } = [];
}

[BackendCommand("Questionnaire:Votes:Update")]
public sealed class VotesReceived : BackendCommandBase<GameModelContext, VotesReceivedData>
{
    protected override void Execute(VotesReceivedData data) => Context.Get<QuestionnaireModel>().SetVotes(data.QuestionId, data.Data);
}
