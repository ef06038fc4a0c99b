namespace Hollowmere.Ui;

/// <summary>
/// Marks the area that stays bright when a speech is about an object: a marker together with its place, a button with its card.
/// </summary>
public sealed class Spotlight : Behaviour
{
    [Wire] UiRect _area = null!;

    public static UiRect? Of(SceneObject? named) =>
        (named?.GetInChildren<Spotlight>() ?? named?.GetInParents<Spotlight>())?._area ?? TutorialActionBehaviourBase.FaceOf(named);
}
