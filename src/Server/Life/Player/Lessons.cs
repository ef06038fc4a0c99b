namespace Hollowmere.Server;

/// <summary>A lesson brings trains home at once and for nothing, whatever the warehouse holds, but only until it is completed.</summary>
sealed class Lessons : Life
{
    public Lessons(GameServer server) => Before<TutorialTrainSpeedUpInput>((player, lesson) =>
        server.Definitions.Find<TutorialStepDefinition>(lesson.Group ?? "") is not null
        && !player.Model.Get<TutorialModel>().IsTutorialSequenceCompleted(lesson.Group!));
}
