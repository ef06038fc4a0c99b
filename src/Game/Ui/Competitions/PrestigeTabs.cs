namespace Hollowmere.Ui;

public static class PrestigeTabs
{
    public const string Info = "prestige_info";
    public const string Competition = "prestige_competition";
    public const string Rewards = "prestige_rewards";
}

/// <summary>Shows what a prestige contest is about, and what can be won.</summary>
public sealed class PrestigeInfoTab : PopupTab
{
    [Wire] Text _titleText = null!, _descriptionText = null!;
    [Wire] RewardView _prizes = null!;

    PresentationDataDefinition? _presentationData;
    int _milestoneId;

    public void Init(PrestigeData data) => (_presentationData, _milestoneId) = (data.PresentationData, data.RewardPasses.FreeId);

    public override bool HasContent() => _presentationData != null;

    protected override void OnShow()
    {
        _titleText.Value = _presentationData!.DescriptionTitleLoca.Translate();
        _descriptionText.Value = _presentationData.DescriptionBodyLoca.Translate();
        _prizes.Init(EventUtils.BestPrizes(_milestoneId, Context));
    }
}

/// <summary>Explains the track of a prestige contest.</summary>
public sealed class PrestigeInfoButtonBehaviour : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Button _mainButton = null!;
    [Wire] string _titleLoca = "";

    /// <summary>The text for players who have taken all rewards.</summary>
    [Wire] string _allClaimedDescriptionKey = "";

    public void Init(PrestigeData data) => _mainButton.SetOnClickListener(() =>
    {
        bool isDone = Context.GetModel<IMilestoneModel>().ById(data.RewardPasses.FreeId)?.IsCollected == true;
        Context.Popups.Open(new GenericInfoParameters(
            _titleLoca, isDone ? _allClaimedDescriptionKey : data.PresentationData.HelpEventPassLoca ?? "", translate: true)
            { Picture = data.PresentationData.EventHubSpriteId });
    });
}
