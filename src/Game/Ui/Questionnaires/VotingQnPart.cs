namespace Hollowmere.Ui;

/// <summary>One page of a vote. Its modules decide what it shows.</summary>
public sealed class VotingQnPart : BaseQnPartBehaviour<VotingParameters>
{
    readonly List<IVotingQnPartModule> _modules = [];
    Action _onStateChanged = null!;

    public VotingPage Page { get; private set; } = null!;
    public override string Id => $"{Page.Id}";

    /// <param name="page">What the page shows.</param>
    /// <param name="onStateChanged">Called when the player may go on, or may no longer.</param>
    public void Init(VotingPage page, Action onStateChanged) => (Page, _onStateChanged) = (page, onStateChanged);

    public void Show() => _modules.ForEach(static module => module.Show());
    public void Close() => _modules.ForEach(static module => module.Close());
    public bool IsFinished() => _modules.TrueForAll(static module => module.IsFinished());

    protected override void Init()
    {
        _modules.Clear();
        _modules.AddRange(Object.Components.OfType<IVotingQnPartModule>());
        foreach (var module in _modules) module.Init(Page, _onStateChanged, OnVoted);
    }

    void OnVoted(int questionId, int key) => Parameters.Answers.Add(new(questionId, key));
}
