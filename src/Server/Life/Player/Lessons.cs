namespace Hollowmere.Server;

/// <summary>
/// Allows the tutorial to bring trains home at once, for free and even if the warehouse is full, but only in a sequence that the player has
/// not completed.
/// </summary>
sealed class Lessons : Life
{
    public Lessons(GameServer server) => Before<TutorialTrainSpeedUpInput>((player, lesson) =>
        server.Definitions.Find<TutorialStepDefinition>(lesson.Group ?? "") is not null
        && !player.Model.Get<TutorialModel>().IsTutorialSequenceCompleted(lesson.Group!));
}
