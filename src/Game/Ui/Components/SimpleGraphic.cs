namespace Hollowmere.Ui;

/// <summary>Catches the pointer within its rectangle, and draws nothing.</summary>
public sealed class SimpleGraphic : Graphic
{
    public SimpleGraphic() => (Color, Target) = (Color.Clear, true);

    protected override void Build(UiMesh mesh) { }
}
