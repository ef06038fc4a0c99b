namespace Hollowmere.Ui;

/// <summary>Shows the player's place in a competition, or that of their guild.</summary>
public class CompetitionCardPositionModule : ActivityCardModule
{
    [Wire] Text _labelText = null!;
    [Wire] Text _positionText = null!;

    protected Text LabelText => _labelText;

    /// <summary>The competition that ranks the player's work for the activity.</summary>
    protected virtual CompetitionData? Competition => TimedActivity.IsShownBy<CompetitionData>(this, out var competition) ? competition : null;

    protected override void WhenCreated() => RefreshOn<LeaderboardEvents.OnLeaderboardUpdated>();

    protected sealed override void OnInit()
    {
        if (Competition is not { } competition) return;
        if (competition.Activity.IsPlayable(Context.ServerTime)) InitActive(competition);
        else InitInactive(competition);
    }

    protected virtual void SetActiveLabelText(CompetitionData competition, bool hasPosition) =>
        _labelText.Value = (hasPosition ? "GUI1541"
            : competition is { EnrolledAt: null, WaitsToBeJoined: true } ? "hub.join"
            : Ranking(competition)).Translate();

    protected virtual void SetInactiveLabelText(CompetitionData competition, bool hasEnded) =>
        _labelText.Value = (hasEnded ? "GUI1540" : Ranking(competition)).Translate();

    static string Ranking(CompetitionData competition) => competition.Scope == CompetitionScope.Global ? "GLD184" : "GUI380";

    void InitActive(CompetitionData competition)
    {
        if (competition.Progress != null) Context.GetModel<ILeaderboardModel>().Get(competition.Ranking);
        int position = competition.Progress == null ? 0
            : (Context.Leaderboards.GetLocalRank(competition.Ranking) ?? competition.Progress).Position;
        _positionText.Value = position > 0 ? "board.place_of".Translate(position) : "";
        SetActiveLabelText(competition, position > 0);
    }

    void InitInactive(CompetitionData competition)
    {
        _positionText.Value = "";
        SetInactiveLabelText(competition, competition.Activity.HasEnded(Context.ServerTime));
    }
}

/// <summary>The player's place in a challenge.</summary>
public sealed class ChallengeCardPositionModule : CompetitionCardPositionModule
{
    protected override void SetActiveLabelText(CompetitionData competition, bool hasPosition) =>
        LabelText.Value = (hasPosition ? "GUI1541" : "GUI1537").Translate();

    protected override void SetInactiveLabelText(CompetitionData competition, bool hasEnded) =>
        LabelText.Value = (hasEnded ? "GUI1539" : "GUI1537").Translate();
}

/// <summary>The player's place in the competition of a prestige contest.</summary>
public sealed class PrestigeCardPositionModule : CompetitionCardPositionModule
{
    protected override CompetitionData? Competition => (TimedActivity as PrestigeData)?.Ranked(Context);
}

/// <summary>The next reward on the track of a challenge.</summary>
public sealed class ChallengeCardMilestoneRewardModule : CardRewardModule
{
    protected override void OnInit()
    {
        if (!TimedActivity.IsShownBy<CompetitionData>(this, out var challenge)) return;
        if (!challenge.Activity.HasStarted(Context.ServerTime)) Show("GUI1537");
        else if (challenge.Activity.HasEnded(Context.ServerTime)) Show("GUI1539");
        else ShowNext(challenge.RelatedMilestoneId, "GUI768");
    }
}

/// <summary>The next reward on the track of an event, or of a prestige contest without a ranking.</summary>
public sealed class EventCardRewardModule : CardRewardModule
{
    protected override void OnInit()
    {
        if (TimedActivity!.Activity.HasEnded(Context.ServerTime)) Show("GUI976");
        else if (TimedActivity is EventData shared && shared.Activity.HasStarted(Context.ServerTime)
            && Context.GetModel<IEventModel>().JoinRequired(shared.Id)) Show("hub.join");
        else ShowNext(
            TimedActivity switch
            {
                EventData data when EventPopups.IsFortune(data) => PresentDay(data),
                EventData data => data.RewardPasses.FreeId,
                PrestigeData prestige => prestige.RewardPasses.FreeId,
                _ => 0,
            },
            "hub.play");
    }

    /// <summary>Returns the track of the current day: each day of a fortune train has its own.</summary>
    int PresentDay(EventData journey) => journey.Milestones.Last(day => !Context.GetModel<IMilestoneModel>().IsLocked(day, out _));
}

/// <summary>Shows the next reward on a track, and how far the player has come.</summary>
public abstract class CardRewardModule : ActivityCardModule
{
    [Wire] Text _labelText = null!;
    [Wire] Text _positionText = null!;
    [Wire] Image _rewardImage = null!;

    protected override void WhenCreated()
    {
        RefreshOn<MilestoneEvents.OnMilestoneProgressChanged>();
        RefreshOn<UnlockedContentEvents.OnUnlockClaimed>();
    }

    /// <summary>Shows a text instead of a reward, beside the icon of the activity.</summary>
    protected void Show(string locaKey)
    {
        Context.Assets.LoadSprite(_rewardImage, TimedActivity!.Presentation().HudSpriteId);
        (_labelText.Value, _positionText.Value) = (locaKey.Translate(), "");
    }

    /// <param name="milestoneId">The track; 0 for an activity without one.</param>
    /// <param name="withoutTrack">What is said about an activity without a track.</param>
    protected void ShowNext(int milestoneId, string withoutTrack)
    {
        var track = Context.GetModel<IMilestoneModel>().ById(milestoneId);
        if (track?.GetNextReward() is { Reward: [var first, ..] } next)
        {
            Context.Assets.LoadSprite(_rewardImage, first);
            (_labelText.Value, _positionText.Value) = ("GUI1550".Translate(), $"{track.Progress:N0}/{next.MarkAmount:N0}");
        }
        else if (track == null) Show(withoutTrack);
        else Show(Context.GetModel<IMilestoneModel>().CountUnclaimed(track.Id) > 0 ? "hub.reward_waits" : "GUI768");
    }
}
