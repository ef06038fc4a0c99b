namespace Hollowmere.Ui;

/// <summary>Hides other objects while its own is shown.</summary>
public sealed class InvertObjectActivityBehaviour : Behaviour
{
    [Wire]
    public List<SceneObject> InvertObjects { get; private set; } = [];

    protected override void WhenEnabled() => SetActive(false);
    protected override void WhenDisabled() => SetActive(true);

    void SetActive(bool value)
    {
        foreach (var one in InvertObjects) one.Active = value;
    }
}
