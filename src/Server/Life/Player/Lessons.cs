namespace Hollowmere.Server;

/// <summary>A lesson brings trains home at once and for nothing, whatever the warehouse holds: only one that is still to be learnt may.</summary>
sealed class Lessons : Life
{
    public Lessons(GameServer server) => Before<TutorialTrainSpeedUpInput>((player, lesson) =>
        server.Definitions.Find<TutorialStepDefinition>(lesson.Group ?? "") is not null
        && !player.Model.Get<TutorialModel>().IsTutorialSequenceCompleted(lesson.Group!));
}
