namespace Hollowmere.Ui;

/// <summary>The colour of locked job cards, and the heights of the areas that only some jobs need.</summary>
[Wire]
public sealed class JobCardSettings : DataAsset
{
    /// <summary>The heights of up to four additional areas, in canvas units. The card is higher by their sum.</summary>
    [Wire]
    public record struct State(int Holder1, int Holder2, int Holder3, int Holder4)
    {
        public readonly int Sum => Holder1 + Holder2 + Holder3 + Holder4;
    }

    public Color LockedColor { get; private set; }
    public State Regular { get; private set; }
    public State LargeReward { get; private set; }
    public State BonusReward { get; private set; }
    public State Finished { get; private set; }
    public State LargeFinished { get; private set; }
    public State BonusFinished { get; private set; }
    public State Collectable { get; private set; }
    public State LargeCollectable { get; private set; }
    public State BonusCollectable { get; private set; }

    /// <summary>Whether the reward includes a building or opens a destination.</summary>
    public static bool HasLargeReward(JobData job, PresentationContext context) => job.Reward.Any(item =>
        item.Id == ItemCategory.CityBuilding || item.FindUnlock(context)?.ContentCategory == UnlockedContentCategory.Destination);

    public State GetState(JobData job, PresentationContext context)
    {
        var (regular, large, bonus) = job.IsCollectable(context.ServerTime) ? (Collectable, LargeCollectable, BonusCollectable)
            : job.IsFinished() ? (Finished, LargeFinished, BonusFinished)
            : (Regular, LargeReward, BonusReward);
        return job.HasBonus() ? bonus : HasLargeReward(job, context) ? large : regular;
    }
}

/// <summary>Gives the additional areas of a card the heights that its job needs.</summary>
public sealed class JobCardResizeModule : JobCardModule
{
    [Wire] JobCardSettings _settings = null!;
    [Wire] UiRect? _holder1, _holder2, _holder3, _holder4;

    public override void Init(JobData job)
    {
        var state = _settings.GetState(job, Context);
        _holder1?.SetSize(Axis.Vertical, state.Holder1);
        _holder2?.SetSize(Axis.Vertical, state.Holder2);
        _holder3?.SetSize(Axis.Vertical, state.Holder3);
        _holder4?.SetSize(Axis.Vertical, state.Holder4);
        Layout.Rebuild(Object.Rect!);                                    // at once: the reward is scaled to the size of its area
    }
}
