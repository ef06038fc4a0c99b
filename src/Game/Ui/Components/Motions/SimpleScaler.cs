namespace Hollowmere.Ui;

/// <summary>Lets an object grow and shrink for as long as it is seen.</summary>
public sealed class SimpleScaler : Behaviour
{
    [Wire]
    public Transform Target { get => field ?? Transform; set; }

    /// <summary>How much the object grows: 1 doubles its size.</summary>
    [Wire]
    public float Vibrato { get; set; } = 1;
    [Wire]
    public float TimeScale { get; set; } = 1;

    protected override void EveryFrame() =>
        Target.LocalScale = new(1 + (float)Math.Abs(Math.Sin(Clock.Now * TimeScale)) * Vibrato);
}
