namespace Hollowmere.Server;

/// <summary>Counts the answers to the valley's questions. The simulated companies have answered before the player is asked.</summary>
sealed class Votes : Life
{
    readonly GameServer _server;

    public Votes(GameServer server)
    {
        _server = server;
        Before<VoteInput>((_, vote) => IsValid(vote));
        After<VoteInput>((player, vote) =>
        {
            foreach (var (question, key) in vote.Answers) Add(question, key, 1);
            var reward = server.Definitions.Get<QuestionnaireDefinition>(vote.DefinitionId).Reward;
            if (!reward.IsEmpty()) player.Send(Grants.Wrap(player, reward, $"vote {vote.DefinitionId}", GiftCategory.Vote));
        });
    }

    public override void Join(Player player)
    {
        var questions = _server.Definitions.Get<QuestionDefinition>()?.GroupBy(option => option.Id) ?? [];
        foreach (var question in questions.Where(question => _server.Documents.Ids(Paths.Votes(question.Key)).Count == 0))
            AskCompanies(question.Key, [.. question.Select(option => option.OptionKey)]);
    }

    /// <summary>Adds the answers of the simulated companies. They prefer the first ones, but each question has its own favourites.</summary>
    void AskCompanies(int question, int[] keys)
    {
        var dice = Dice.Of("votes").With(question);
        var appeal = keys.Select((key, place) => dice.With("appeal").With(key).Between(0.6, 1) * Math.Pow(0.8, place)).ToList();
        var answers = Enumerable.Range(0, _server.Company.Players.Count)
            .Select(company => keys.Zip(appeal).MaxBy(answer => dice.With(company).With(answer.First).Value * answer.Second).First);
        foreach (var (key, count) in answers.CountBy(key => key)) Add(question, key, count);
    }

    /// <summary>Whether there is at most one answer to each question, and only such as were offered.</summary>
    bool IsValid(VoteInput vote)
    {
        var offered = _server.Definitions.Find<QuestionnaireDefinition>(vote.DefinitionId)?.Pages.SelectMany(page => page.Options) ?? [];
        return vote.Answers is { } answers && answers.DistinctBy(answer => answer.QuestionId).Count() == answers.Length
            && !answers.Except(offered.Select(option => new VoteAnswer(option.Id, option.OptionKey))).Any();
    }

    void Add(int question, int key, int votes)
    {
        string path = Paths.In(Paths.Votes(question), $"{key}");
        _server.Documents.Set(path, new Tally((_server.Documents.Get<Tally>(path)?.VoteCount ?? 0) + votes));
    }

    sealed record Tally(int VoteCount);
}
