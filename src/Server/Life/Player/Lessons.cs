namespace Hollowmere.Server;

/// <summary>
/// Allows the tutorial to bring trains home at once and for free, but only for a sequence that the player has not completed.
/// </summary>
sealed class Lessons : Life
{
    public Lessons(GameServer server) => Before<TutorialTrainSpeedUpInput>((player, lesson) =>
        server.Definitions.Find<TutorialStepDefinition>(lesson.Group ?? "") is not null
        && !player.Model.Get<TutorialModel>().IsTutorialSequenceCompleted(lesson.Group!));
}
