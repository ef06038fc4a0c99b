namespace Hollowmere.Ui;

/// <summary>Turns an object for as long as it is seen.</summary>
public sealed class SimpleRotator : Behaviour
{
    [Wire]
    public Transform Target { get => field ?? Transform; set; }

    /// <summary>The speed about each of the object's own axes, in degrees per second.</summary>
    [Wire]
    public Vector3 Eulers { get; set; }

    protected override void EveryFrame() => Target.LocalRotation *= Angles.Turn(Eulers * Clock.Delta);
}
