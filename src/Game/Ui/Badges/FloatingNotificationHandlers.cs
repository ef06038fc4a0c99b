namespace Hollowmere.Ui;

/// <summary>Watches the game for one kind of news, and tells of it by toasts.</summary>
public abstract class FloatingNotificationHandler(PresentationContext context) : IDisposable
{
    protected PresentationContext Context { get; } = context;
    protected Cleanup Cleanup { get; } = new();

    public void Dispose() => Cleanup.End();

    protected void Show(FloatingNotificationData data, Action onClick) => Context.FloatingNotifications.Show(data, onClick);
}

public sealed record ChallengeFloatingNotificationData(CompetitionData Challenge, MilestoneData Milestone)
    : FloatingNotificationData("challenge")
{
    public override bool IsOutdated(PresentationContext context) => Challenge.Activity.HasEnded(context.ServerTime);
}

/// <summary>Tells of progress towards the next reward of a challenge.</summary>
public sealed class ChallengeMilestoneHandler : FloatingNotificationHandler
{
    public ChallengeMilestoneHandler(PresentationContext context) : base(context) =>
        Cleanup.Register<MilestoneEvents.OnMilestoneProgressChanged>(context, OnMilestoneProgressChanged);

    /// <summary>The challenge is searched each time, since new ones begin while the game runs.</summary>
    void OnMilestoneProgressChanged(MilestoneEvents.OnMilestoneProgressChanged e)
    {
        var milestone = e.MilestoneData;
        if (milestone.Progress <= milestone.PreviousProgress || milestone.PreviousProgress >= milestone.Definition.MaxProgress) return;
        using var loan = ListPool<CompetitionData>.Get(out var challenges);
        Context.GetModel<ICompetitionModel>().GetFilteredByGroup(challenges, one =>
            one.RelatedMilestoneId == milestone.Id && one.HasValidEnroll(Context.ServerTime)
                && one.IsRelevantMilestoneChallenge(Context.GameModel));
        if (challenges is [var challenge, ..])
            Show(new ChallengeFloatingNotificationData(challenge, milestone), () => Context.ScreenNavigator.ToChallenges(challenge));
    }
}
