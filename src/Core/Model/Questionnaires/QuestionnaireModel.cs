namespace Hollowmere.Models.Questionnaires;

public sealed class QuestionnairesSessionData
{
    public List<int> Answered { get; set; } = [];
}

/// <summary>How many players have chosen an answer.</summary>
public readonly record struct QuestionData(int Key, int Votes);

public interface IQuestionnaireModel : IReadOnlyModel
{
    bool IsAnswered(int questionnaireId);

    /// <summary>Returns the votes for each answer to a question; null until they have arrived.</summary>
    IReadOnlyList<QuestionData>? GetVotes(int questionId);
}

public static class QuestionnaireEvents
{
    public readonly record struct OnQuestionnaireAnswered(int Id) : IEvent;
    public readonly record struct OnQuestionVotesReceived(int QuestionId, List<QuestionData> Data) : IEvent;
}

public static class QuestionnaireErrors
{
    public const int Undefined = 11, AlreadyVoted = 10000;
}

/// <summary>The questionnaires that the player has answered, and the votes of all players.</summary>
[Model("questionnaire")]
public sealed class QuestionnaireModel : ModelBase<QuestionnairesSessionData>, IQuestionnaireModel
{
    readonly List<int> _finished = [];
    readonly Dictionary<int, List<QuestionData>> _votes = [];

    protected override void Init(QuestionnairesSessionData? initialData) => _finished.AddRange(initialData?.Answered ?? []);

    public override QuestionnairesSessionData Export() => new() { Answered = [.. _finished] };
    public bool IsAnswered(int questionnaireId) => _finished.Contains(questionnaireId);
    public IReadOnlyList<QuestionData>? GetVotes(int questionId) => _votes.GetValueOrDefault(questionId);

    public void Answer(int questionnaireId)
    {
        _finished.Add(questionnaireId);
        TriggerEventAsync(new QuestionnaireEvents.OnQuestionnaireAnswered(questionnaireId));
    }

    /// <summary>Sets the votes for the answers to a question. An empty list is ignored.</summary>
    public void SetVotes(int questionId, List<QuestionData>? data)
    {
        if (data is not { Count: > 0 }) return;
        _votes[questionId] = data;
        TriggerEventAsync(new QuestionnaireEvents.OnQuestionVotesReceived(questionId, data));
    }
}
