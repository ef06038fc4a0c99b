namespace Hollowmere.Ui;

/// <summary>The awning of a market stall: a plain cloth for a heading, and below it a fringe in two colours.</summary>
public sealed class Awning : Graphic
{
    /// <summary>The usual width of a flap of the fringe. It changes a little, so that whole flaps fill the width.</summary>
    [Wire] float _flapWidth = 39;
    [Wire] float _flapHeight = 18;
    [Wire] float _corner = 27;

    /// <summary>How much white is in every second flap, and in the cloth at its top.</summary>
    [Wire] float _paleness = 0.85f, _shine = 0.14f;

    protected override void Build(UiMesh mesh)
    {
        var box = Rect.Rect;
        int flaps = Math.Max(2, (int)MathF.Round(box.Width / _flapWidth));
        float width = box.Width / flaps;
        Color pale = Mix(_paleness), top = Mix(_shine);
        var cloth = box with { Y = box.Y + _flapHeight, Height = box.Height - _flapHeight };
        for (int i = 0; i < flaps; i++)
        {
            var color = i % 2 == 0 ? Ink : pale;
            mesh.Box(new(box.X + i * width, box.Y, width, _flapHeight + width / 2), width / 2, color, color);
        }
        mesh.Box(cloth, _corner, top, Ink);
        mesh.Box(cloth with { Height = _corner }, 0, Ink, Ink);
    }

    Color Mix(float white) => Color.Lerp(Ink, Color.White * Color.White.Fade(Ink.A), white);
}
