namespace Hollowmere.Ui;

/// <summary>What a speech means by an object that it names: a sign with its place, a button with its card. All of it stays bright.</summary>
public sealed class Spotlight : Behaviour
{
    [Wire] UiRect _area = null!;

    public static UiRect? Of(SceneObject? named) =>
        named?.GetInChildren<Spotlight>()?._area ?? TutorialActionBehaviourBase.FaceOf(named);
}
