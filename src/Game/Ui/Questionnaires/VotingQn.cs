namespace Hollowmere.Ui;

/// <param name="pageId">The page that is shown now.</param>
/// <param name="progress">The share of the pages that the player has reached, this one included.</param>
/// <param name="isFinished">Whether the player may go on.</param>
public delegate void PartChanged(int pageId, float progress, bool isFinished);

public delegate void VoteForQuestion(int questionId, int key);

public delegate VotingQnPart InstantiateVotingPrefab(UiRect parent, string category);

/// <summary>Holds what the pages of a vote show, the actions that they call, and the player's answers.</summary>
public sealed class VotingParameters
{
    public required VotingData Data { get; init; }
    public required InstantiateVotingPrefab InstantiateVotingPrefab { get; init; }
    public PartChanged? CurrentPartChanged { get; init; }
    public Action? QuestionnaireFinished { get; init; }
    public List<VotingAnswer> Answers { get; } = [];
}

/// <summary>Leads through the pages of a vote. Each has a view of its own.</summary>
public sealed class VotingQn : BaseQnBehaviour<VotingParameters>
{
    readonly List<VotingQnPart> _parts = [];

    [Wire]
    public UiRect PartsParent { get; private set; } = null!;

    public VotingQnPart? CurrentPart { get; private set; }

    public override void Init(VotingParameters parameters)
    {
        CurrentPart = null;
        _parts.Clear();
        foreach (var page in parameters.Data.Pages)
        {
            _parts.Add(parameters.InstantiateVotingPrefab(PartsParent, page.Category));
            _parts[^1].Init(page, RaisePartChanged);
        }
        base.Init(parameters);
        if (_parts.Count > 0) ChangeState(_parts[0].Page.Id);
    }

    public void ChangeState(int pageId)
    {
        CurrentPart?.Close();
        ChangeState($"{pageId}");
        CurrentPart = _parts.Find(part => part.Page.Id == pageId);
        CurrentPart?.Show();
        RaisePartChanged();
    }

    /// <summary>Shows the next page, or ends the vote after the last one.</summary>
    public void NextState()
    {
        if (CurrentPart == null) ChangeState(Parameters.Data.StartId);
        else if (CurrentPart.Page.NextId > 0) ChangeState(CurrentPart.Page.NextId);
        else
        {
            CurrentPart.Close();
            Parameters.QuestionnaireFinished?.Invoke();
        }
    }

    void RaisePartChanged()
    {
        if (CurrentPart is not { } part) return;
        Parameters.CurrentPartChanged?.Invoke(part.Page.Id, (_parts.IndexOf(part) + 1f) / _parts.Count, part.IsFinished());
    }
}
