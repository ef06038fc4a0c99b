namespace Hollowmere.Ui;

/// <param name="QuestionnaireId">The id that is sent with the answers.</param>
/// <param name="Reward">The reward to show. It is granted by the code that opens the popup.</param>
/// <param name="OnCompleted">Called when the answers are sent.</param>
[PopupData(PopupIds.DemographicQuestionnaire)]
public sealed record DemographicQuestionnaireParameters(int QuestionnaireId, Reward Reward, Action? OnCompleted)
{
    /// <summary>Returns whether the reward is still available; if null, it always is.</summary>
    public Func<bool>? Holds { get; init; }
}

/// <summary>Asks for age and gender. If the player leaves before the end, nothing is sent.</summary>
public sealed class DemographicQuestionnairePopup : QuestionPopup<DemographicQuestionnaireParameters>
{
    [Wire] DemographicQnBehaviour _questionnaire = null!;
    [Wire] ProcessingConditionsBehaviour _conditions = null!;
    [Wire] RewardView _otherRewards = null!;
    [Wire] string _privacyPolicyUrlKey = "", _termsOfServiceUrlKey = "";

    protected override bool IsStillValid => Parameters.Holds?.Invoke() != false;

    protected override void Init()
    {
        var backend = Context.CommonApplication!.Backend;
        var shown = Parameters.Reward.FirstOrDefault(static item => item.Id == ItemCategory.Article);
        if (shown.Amount > 0) Context.Assets.LoadSprite(_questionnaire.RewardIcon, shown);
        _otherRewards.Init(new Reward(Parameters.Reward.Where(item => item != shown)));
        _questionnaire.Init(new()
        {
            RewardAmount = shown.Amount,
            OpenTermsOfServiceCallback = () => OpenURLButton.Open(backend, _termsOfServiceUrlKey),
            OpenPrivacyPolicyCallback = () => OpenURLButton.Open(backend, _privacyPolicyUrlKey),
            ClosePopupCallback = CloseSelf,
            ConfirmFinishCallback = OnConfirmFinishCallback,
        });
    }

    /// <summary>Closes only the conditions if they are open, since they may lie over a question.</summary>
    protected override void OnBackButtonPressed()
    {
        if (_conditions.Object.Active) _conditions.Close();
        else base.OnBackButtonPressed();
    }

    void OnConfirmFinishCallback()
    {
        if (State is PopupState.Closing or PopupState.Closed || CloseIfOver()) return;
        var (asked, answers) = (Parameters, _questionnaire.Parameters);
        var gender = answers.OutputSelectedGender == GenderType.undefined ? GenderType.not_listed : answers.OutputSelectedGender;
        CloseSelf();
        Context.EventTracking.SendQuestionnaire(
            new(asked.QuestionnaireId, [new("age", $"{answers.OutputSelectedAge}"), new("gender", $"{gender}")]));
        asked.OnCompleted?.Invoke();
    }
}
