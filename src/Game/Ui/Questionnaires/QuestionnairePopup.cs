/*
 * Runs a vote in a popup: it loads the pages, shows them through the questionnaire and sends the
 * answers as one command at the end. The questionnaire calls back for each new page and when it is
 * finished, while the action button drives it forward. Vote counts for result pages are requested
 * on opening and arrive later as events. If there is a reward, the popup waits after voting for
 * the matching gift and then gives way to it.
 */
namespace Hollowmere.Ui;

[PopupData(PopupIds.Questionnaire)]
public sealed record QuestionnaireParameters(int Id)
{
    /// <summary>A vote to try the popup with, in place of the one in the tables.</summary>
    public VotingData? Sample { get; init; }
}

/// <summary>A vote, page by page. Only the end of the last page hands the answers in.</summary>
public sealed class QuestionnairePopup : MerrowPopup<QuestionnaireParameters>
{
    [Wire] Text _header = null!;
    [Wire] VotingQn _questionnaire = null!;
    [Wire] PrefabProvider<VotingQnPart> _partsProvider = new();
    [Wire] RewardView _reward = null!;
    [Wire] SceneObject _rewardHolder = null!;
    [Wire] SeparatorSlider _progressBar = null!;
    [Wire] LoadingButtonBehaviour _actionButton = null!;

    VotingData _votingData = null!;

    protected override void Init()
    {
        // A sample skips both lookups and so has no reward, which makes the popup close right
        // after the vote.
        var definition = Parameters.Sample == null ? Context.Definitions.Get<QuestionnaireDefinition>(Parameters.Id) : null;
        _votingData = Parameters.Sample ?? Context.GetManager<QuestionnairePresenter>()!.Get(Parameters.Id)!;
        // Pages left from an earlier use go back before the questionnaire is given new ones.
        _partsProvider.ReturnChildren(_questionnaire.PartsParent, Context);
        InitReward(definition?.Reward ?? Reward.Empty);
        _progressBar.SetActive(_votingData.Pages.Length > 1);
        _progressBar.Init(_votingData.Pages.Length);
        _actionButton.Init(OnActionClicked);
        _questionnaire.Init(new()
        {
            Data = _votingData,
            InstantiateVotingPrefab = InstantiateVotingPrefab,
            CurrentPartChanged = OnCurrentPartChanged,
            QuestionnaireFinished = OnQuestionnaireFinished,
        });
        RegisterEvent<QuestionnaireEvents.OnQuestionVotesReceived>(OnQuestionVotesReceived);
        RegisterEvent<GiftEvents.OnGiftAdded>(OnGiftAdded);
        // Comes after the events are registered, so that no reply to these requests can be missed.
        FillVotes();
    }

    VotingQnPart InstantiateVotingPrefab(UiRect parent, string category)
    {
        var part = Context.Pool.Retrieve(_partsProvider.GetPrefab(category), parent)!;
        // A pooled page may still have the offset and size of its last use.
        part.Object.Rect!.AnchoredPosition = part.Object.Rect.SizeDelta = default;
        return part;
    }

    void InitReward(Reward reward)
    {
        _rewardHolder.Active = !reward.IsEmpty();
        _reward.Init(reward);
    }

    void FillVotes()
    {
        foreach (var results in _votingData.Pages.Select(static page => page.Content).OfType<VotingResultsContent>())
            Context.ProcessCommand(new RequestVotesUpdateInput(results.QuestionId));
    }

    void OnCurrentPartChanged(int pageId, float progress, bool isFinished)
    {
        var page = _questionnaire.CurrentPart!.Page;
        _header.Value = page.HeaderText ?? "";
        // Turns the fraction into whole steps: 0.5 of 4 pages gives 2. Rounding also keeps a float
        // just under 3 from being cut to 2, but exact halves go to the even number, so 2.5 gives
        // 2.
        _progressBar.Set((int)MathF.Round(progress * _votingData.Pages.Length));
        _actionButton.SetContent(page.ActionText);
        _actionButton.SetEnabled(isFinished);
    }

    void OnActionClicked()
    {
        // Checked before NextState moves on. Without a current page the comparison with null is
        // false.
        if (_questionnaire.CurrentPart?.Page.NextId > 0) TurnShown();
        _questionnaire.NextState();
    }

    void OnQuestionnaireFinished()
    {
        Context.ProcessCommand(new VoteInput(
            _votingData.Id, [.. _questionnaire.Parameters.Answers.Select(static answer => new VoteAnswer(answer.QuestionId, answer.Key))]));
        // With a reward, the button keeps loading until OnGiftAdded replaces the popup.
        if (_rewardHolder.Active) _actionButton.SetLoading(true);
        else CloseSelf();
    }

    /// <summary>Fills in how all players have voted, also if that arrives while the player looks at the results.</summary>
    void OnQuestionVotesReceived(QuestionnaireEvents.OnQuestionVotesReceived e)
    {
        foreach (var results in _votingData.Pages.Select(static page => page.Content).OfType<VotingResultsContent>())
        {
            // The search goes on after a match, since several pages may show results of the same
            // question.
            if (results.QuestionId != e.QuestionId) continue;
            foreach (var option in results.Options) option.Votes = e.Data.Find(one => one.Key == option.Key).Votes;
        }
        // The counts are already in the page data, so only a results page that is open now needs
        // redrawing.
        _questionnaire.CurrentPart?.Get<ResultsPartModule>()?.Show();
    }

    /// <summary>Replaces the popup by the reward for the vote. The background stays dark in between.</summary>
    void OnGiftAdded(GiftEvents.OnGiftAdded e)
    {
        // A gift that isn't found gives null, which differs from Vote and is ignored, too.
        if (Context.GetModel<IGiftModel>().Get(e.Id, includeUnavailable: false)?.Type != GiftCategory.Vote) return;
        Context.GetManager<GiftPresenter>()!.ShowGift(e.Id);
        CloseAlone();
    }
}
