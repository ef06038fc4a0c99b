namespace Hollowmere.Server;

/// <summary>Gives the player a container when the lesson of the second region ends, once.</summary>
sealed class LessonBox : Life
{
    const string Given = "container of the second region";

    public LessonBox(GameServer server) => After<TutorialSequenceCompleteInput>((player, lesson) =>
    {
        if (lesson.Group != TutorialModel.TRIGGER_REGION2_UNLOCKED_STATION_REWORK || player.Notes[Given] != 0) return;
        player.Notes[Given] = 1;
        player.QueueReward(new(server.Definitions.Get<OfferContainerDefinition>(OfferContainerDefinition.LessonOffer).Containers
            .Select(container => new Item(ItemCategory.Container, container, 1, 0))));
    });
}
