namespace Hollowmere.Ui;

static class LockedNotice
{
    /// <summary>Tells from which level on there is something to do here.</summary>
    public static void ShowLockedUntil(this PresentationContext context, int level) =>
        context.Notifications.Show("GUI078".Translate(level));

    /// <summary>
    /// Returns the text, and its argument, that says what opens a destination: a level or, for a player who has that level, a place's story.
    /// </summary>
    public static (string LocaKey, string Argument) FindOpening(this PresentationContext context, DestinationData destination) =>
        context.GetModel<IPlayerModel>().Level >= destination.LevelDefinition.LevelFrom
        && context.Definitions.Find<JobLocationDefinition>(destination.Definition.StoryId) is { } place
            ? ("board.by_story", place.NameLocaKey.Translate())
            : ("GUI078", $"{destination.LevelDefinition.LevelFrom}");
}
