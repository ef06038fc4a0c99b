using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Shows the particles beside it on a canvas: as sprites, or as round dots.</summary>
public sealed class UiParticles : Graphic
{
    Particles? _particles;
    bool _shown;

    [Wire]
    public Sprite? Sprite { get; set => Set(ref field, value); }

    protected internal override void WhenEnabled()
    {
        _particles = Get<Particles>();
        base.WhenEnabled();
    }

    protected internal override void EveryFrameLate()
    {
        bool playing = _particles is { Playing: true };
        if (playing || _shown) Redraw();                                 // once more at the end, to remove the last ones
        _shown = playing;
    }

    protected override void Build(UiMesh mesh)
    {
        if (_particles == null) return;
        // All are drawn in one size and scaled: each size would need a picture of its own in the atlas.
        float drawn = MathF.Max(_particles.Size.Y, 1);
        foreach (var one in _particles.Flying)
        {
            var color = _particles.ColorOf(one) * Ink;
            int first = mesh.Vertices.Count;
            var box = new Rect(-drawn / 2, -drawn / 2, drawn, drawn);
            if (Sprite == null) mesh.Box(box, drawn / 2, color, color);
            else Sprite.Draw(mesh, box, color);
            var place = Matrix3x2.CreateScale(_particles.SizeOf(one) / drawn) * Matrix3x2.CreateRotation(one.Angle);
            place.Translation = new(one.Position.X, one.Position.Y);
            foreach (ref var corner in CollectionsMarshal.AsSpan(mesh.Vertices)[first..])
                corner.Position = Vector2.Transform(corner.Position, place);
        }
    }
}
