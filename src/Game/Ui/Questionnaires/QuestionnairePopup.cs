namespace Hollowmere.Ui;

[PopupData(PopupIds.Questionnaire)]
public sealed record QuestionnaireParameters(int Id);

/// <summary>A vote, page by page. Only the end of the last page hands the answers in.</summary>
public sealed class QuestionnairePopup : MerrowPopup<QuestionnaireParameters>
{
    [Wire] Text _header = null!;
    [Wire] VotingQnPart _page = null!;
    [Wire] RewardView _reward = null!;
    [Wire] SceneObject _rewardHolder = null!;
    [Wire] SeparatorSlider _progressBar = null!;
    [Wire] LoadingButtonBehaviour _actionButton = null!;

    /// <summary>The chosen key by question.</summary>
    readonly OrderedDictionary<int, int> _answers = [];
    IReadOnlyList<QuestionnairePageDefinition> _pages = [];
    int _index;

    QuestionnairePageDefinition Page => _pages[_index];
    bool IsLastPage => _index == _pages.Count - 1;

    protected override void Init()
    {
        var definition = Context.Definitions.Get<QuestionnaireDefinition>(Parameters.Id);
        (_pages, _index) = (definition.Pages, 0);
        _answers.Clear();
        _rewardHolder.Active = !definition.Reward.IsEmpty();
        _reward.Init(definition.Reward);
        _progressBar.SetActive(_pages.Count > 1);
        _progressBar.Init(_pages.Count);
        _actionButton.Init(OnActionClicked);
        RegisterEvent<QuestionnaireEvents.OnQuestionVotesReceived>(_ => ShowPage());
        RegisterEvent<GiftEvents.OnGiftAdded>(OnGiftAdded);
        foreach (var page in _pages.Where(static page => page.Category == PageCategory.Results))
            Context.ProcessCommand(new RequestVotesUpdateInput(page.QuestionId));
        ShowPage();
    }

    void ShowPage()
    {
        int? chosen = _answers.TryGetValue(Page.QuestionId, out int key) ? key : null;
        _header.Value = Page.HeaderLocaKey.Translate();
        _page.Show(Page, chosen, OnVoted);
        _progressBar.Set(_index + 1);
        _actionButton.SetContent((IsLastPage ? "GLD195" : "GUI106").Translate());
        _actionButton.SetEnabled(Page.Category != PageCategory.Options || chosen != null);
    }

    void OnVoted(int key)
    {
        _answers[Page.QuestionId] = key;
        ShowPage();
    }

    void OnActionClicked()
    {
        if (!IsLastPage)
        {
            _index++;
            TurnShown();
            ShowPage();
            _page.TurnWords();
            return;
        }
        Context.ProcessCommand(
            new VoteInput(Parameters.Id, [.. _answers.Select(static answer => new VoteAnswer(answer.Key, answer.Value))]));
        if (_rewardHolder.Active) _actionButton.SetLoading(true);
        else CloseSelf();
    }

    /// <summary>Replaces the popup by the reward for the vote. The background stays dark in between.</summary>
    void OnGiftAdded(GiftEvents.OnGiftAdded e)
    {
        if (Context.GetModel<IGiftModel>().Get(e.Id, includeUnavailable: false)?.Type != GiftCategory.Vote) return;
        Context.GetManager<GiftPresenter>()!.ShowGift(e.Id);
        CloseAlone();
    }
}
