namespace Hollowmere.Ui;

/// <summary>The head of a challenge's page: what it is about, how long it lasts, and the way to what brings points.</summary>
public sealed class ChallengeHead : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Image _challengeBackgroundImage = null!, _challengeTypeImage = null!;
    [Wire] Text _challengeTypeText = null!, _challengeDescriptionText = null!;
    [Wire] UiRect _endedPanel = null!;
    [Wire] CountdownBehaviour _activeTimer = null!;
    [Wire] Button _scoreSystemButton = null!;

    public void Init(CompetitionData challenge)
    {
        var (texts, times, now) = (challenge.PresentationData, challenge.Activity, Context.ServerTime);
        Context.Assets.LoadSprite(_challengeBackgroundImage, texts.EventHubSpriteId);
        Context.Assets.LoadSprite(_challengeTypeImage, texts.HudSpriteId);
        _challengeTypeText.Value = texts.DescriptionTitleLoca.Translate();
        _challengeDescriptionText.Value = texts.DescriptionBodyLoca.Translate();
        _endedPanel.SetActive(times.HasEnded(now));
        _activeTimer.SetActive(!times.HasEnded(now));
        _activeTimer.Init(times, textAfterEnd: "");
        _scoreSystemButton.SetActive(times.IsPlayable(now));
        _scoreSystemButton.SetOnClickListener(() => Context.Popups.Open(new ChallengesScoreSystemParameters(challenge)));
    }
}

/// <summary>Sets up the head of a page that shows the leaderboard of a challenge.</summary>
public sealed class LeaderboardChallengeModule : LeaderboardModule
{
    [Wire] ChallengeHead _head = null!;

    protected override void OnShow(ref LeaderboardState state) => _head.Init((CompetitionData)Parameters.TimedActivity!);
}

/// <summary>Sets up the head of a page that shows the reward track of a challenge, and shows the player's score.</summary>
public sealed class ChallengeModuleBehaviour : MilestonesTabModuleBehaviour
{
    [Wire] ChallengeHead _head = null!;
    [Wire] Text _scoreText = null!;

    CompetitionData Challenge => (CompetitionData)Parameters.TimedActivity!;

    public override void Show()
    {
        _head.Init(Challenge);
        ShowScore();
        RegisterEvent<MilestoneEvents.OnMilestoneProgressChanged>(OnMilestoneProgressChanged);
    }

    void OnMilestoneProgressChanged(MilestoneEvents.OnMilestoneProgressChanged e)
    {
        if (e.MilestoneData.Id == Challenge.RelatedMilestoneId) ShowScore();
    }

    void ShowScore() => _scoreText.Value = $"{Context.GetModel<IMilestoneModel>().ById(Challenge.RelatedMilestoneId)!.Progress:N0}";
}
