/*
 * Records the player's vote on a questionnaire and brings in the vote counts of all players. Vote
 * is checked against the model and the definitions, then marks the questionnaire as answered in
 * QuestionnaireModel. RequestVotesUpdate reads the counts from the cloud and injects them as
 * VotesReceivedData, the type that VotesReceived hands to the model's SetVotes.
 */
namespace Hollowmere.Models.Questionnaires;

public readonly record struct VoteAnswer(int QuestionId, int Key);

public readonly record struct VoteInput(int DefinitionId, VoteAnswer[] Answers) : ICommandInputData;

/// <summary>Submits the player's answers. The server sends the reward.</summary>
[Command("Questionnaire:Vote")]
public sealed class Vote : CommandBase<GameModelContext, VoteInput>
{
    protected override ValidationResult Validate(VoteInput input)
    {
        // Answer appends the id without looking for duplicates, so this check keeps an id from
        // being added twice. It comes first, so an answered questionnaire gives AlreadyVoted even
        // if its definition is gone.
        if (Context.Get<QuestionnaireModel>().IsAnswered(input.DefinitionId)) return Fail(QuestionnaireErrors.AlreadyVoted);
        return Context.Definitions.Find<QuestionnaireDefinition>(input.DefinitionId) is null ? Fail(QuestionnaireErrors.Undefined) : Pass();
    }

    protected override ICommandOutputData Execute(VoteInput input)
    {
        Context.Get<QuestionnaireModel>().Answer(input.DefinitionId);
        return CommandOutput.Server;
    }
}

public readonly record struct RequestVotesUpdateInput(int QuestionId) : ICommandInputData;

/// <summary>
/// Reads how often each answer was chosen. Every answer to a question has a document that is named after the answer's key.
/// </summary>
[Command]
public sealed class RequestVotesUpdate : CloudCommand<RequestVotesUpdateInput>
{
    protected override async Task Run(RequestVotesUpdateInput input)
    {
        if (Cloud.GetVotes(input.QuestionId) is not { } options) return;
        var votes = new VotesReceivedData { QuestionId = input.QuestionId };
        // A document whose id is not an integer is skipped, and one without a count gives 0: id
        // "3" with 12 votes becomes (3, 12). If no document is left, SetVotes ignores the empty
        // list and the earlier votes stay.
        foreach (var option in (await options.Read()).Documents)
            if (int.TryParse(option.Id, out int key)) votes.Data.Add(new(key, option.Number(FirestoreConstants.VoteCount) ?? 0));
        Inject(votes);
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
