/*
 * Starts rail rush runs, checks their scores and pays for them. StartRailRushCommand opens a run
 * in RailRushModel, and either finish command closes it after WhyNotFinish has accepted the stage
 * and score. Both finish commands pay through Finish, which differs only in whether the model's
 * video reward is added and used up. RailRushUpdate sets that video reward from a backend message.
 */
namespace Hollowmere.Models.RailRush;

public static class RailRushFail
{
    /// <summary>
    /// No code may be 0, because WhyNotFinish returns 0 when nothing is wrong.
    /// </summary>
    public const int NoSuchStage = 1, NoVideoReward = 2, NotInProgress = 3, ImpossibleScore = 4;
}

public static class RailRushExtensions
{
    /// <summary>Returns the reward for a score. The screen at the end of a run and the command that pays it both use this.</summary>
    public static Reward GetReward(this RailRushStageDefinition definition, IGameModelContext context, int score, bool video)
    {
        // The stage's reward, the bonuses and the video reward are joined first, so that the
        // scaling by region is applied once to the whole. A bonus counts from its threshold on: at
        // a score of 100, thresholds 50 and 100 pay and 150 does not.
        List<Item> items = [.. definition.Reward];
        items.AddRange(definition.GetBonusRewards().Where(bonus => bonus.Threshold <= score).Select(static bonus => bonus.Item));
        if (video) items.AddRange(context.GetReadOnly<IRailRushModel>().VideoReward);
        return context.ScaleRewardByPlayerRegion(Reward.Of(items));
    }

    /// <summary>
    /// Returns why a run can't be finished, or 0 if it can. It must be the run that was started last, and must not have been paid yet.
    /// </summary>
    internal static int WhyNotFinish(this GameModelContext context, int stageId, int score)
    {
        if (context.Definitions.Find<RailRushStageDefinition>(stageId) is not { } stage) return RailRushFail.NoSuchStage;
        var model = context.Get<RailRushModel>();
        // FinishStage clears IsStageInProgress, so sending the same result again ends here with
        // NotInProgress.
        if (!model.IsStageInProgress || model.CurrentStageId != stageId) return RailRushFail.NotInProgress;
        // Both ends of the range are allowed: with a MostScore of 500, scores 0 and 500 pass,
        // while -1 and 501 fail.
        return score < 0 || score > stage.MostScore ? RailRushFail.ImpossibleScore : 0;
    }

    internal static CommandOutput Finish(this GameModelContext context, int stageId, int score, bool video)
    {
        var stage = context.Definitions.Get<RailRushStageDefinition>(stageId);
        context.Get<RailRushModel>().FinishStage(stage);
        context.AddReward(stage.GetReward(context, score, video), RewardOptions.None);
        // This must come after GetReward, which reads the video reward from the model. Emptying it
        // makes each one pay once: the next finish with video fails with NoVideoReward until an
        // update brings another.
        if (video) context.Get<RailRushModel>().VideoReward = Reward.Of([]);
        return CommandOutput.Server;
    }
}

public readonly record struct StartRailRushInput(int StageId) : ICommandInputData;

[Command("Railrush:Stage:Start")]
public sealed class StartRailRushCommand : CommandBase<GameModelContext, StartRailRushInput>
{
    protected override ICommandOutputData Execute(StartRailRushInput input)
    {
        // The server time is kept as the start of the run, from which the cooldown counts. Unless
        // the stage is a tutorial, StartStage also drops the stage picked as next, so a new one is
        // drawn when it is asked for.
        Context.Get<RailRushModel>().StartStage(input.StageId, Context.ServerTime);
        return CommandOutput.Server;
    }
}

public readonly record struct FinishRailRushInput(int StageId, int Score) : ICommandInputData;

[Command("Railrush:Stage:Finish", SendImmediately = true)]
public sealed class FinishRailRushCommand : CommandBase<GameModelContext, FinishRailRushInput>
{
    protected override ValidationResult Validate(FinishRailRushInput input) =>
        Context.WhyNotFinish(input.StageId, input.Score) is not 0 and var reason ? Fail(reason) : Pass();

    protected override ICommandOutputData Execute(FinishRailRushInput input) => Context.Finish(input.StageId, input.Score, video: false);
}

public readonly record struct FinishRailRushWithVideoInput(int StageId, int Score) : ICommandInputData;

[Command("Railrush:Stage:FinishWithVideoReward", SendImmediately = true)]
public sealed class FinishRailRushWithVideoCommand : CommandBase<GameModelContext, FinishRailRushWithVideoInput>
{
    /// <summary>
    /// Problems with the run are reported before a missing video reward, so NoVideoReward means
    /// that the run itself could be finished.
    /// </summary>
    protected override ValidationResult Validate(FinishRailRushWithVideoInput input) =>
        Context.WhyNotFinish(input.StageId, input.Score) is not 0 and var reason ? Fail(reason)
        : Context.Get<RailRushModel>().VideoReward.IsEmpty() ? Fail(RailRushFail.NoVideoReward)
        : Pass();

    protected override ICommandOutputData Execute(FinishRailRushWithVideoInput input) =>
        Context.Finish(input.StageId, input.Score, video: true);
}

public sealed class RailRushUpdateData : ICommandData
{
    public Reward VideoReward { get; set; }
}

[BackendCommand("Railrush:Update")]
public sealed class RailRushUpdate : BackendCommandBase<GameModelContext, RailRushUpdateData>
{
    /// <summary>
    /// Replaces the current video reward and does not add to it.
    /// </summary>
    protected override void Execute(RailRushUpdateData data) => Context.Get<RailRushModel>().VideoReward = data.VideoReward;
}
