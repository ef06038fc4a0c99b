using System.Runtime.InteropServices;

namespace Hollowmere.Ui;

/// <summary>Coloured paper that falls over its rectangle for as long as it is seen.</summary>
public sealed class Confetti : Graphic
{
    static readonly Color[] Colors = [.. new[] { 0xFFC93C, 0xFF6A55, 0x56C13D, 0x3E9BF0, 0xB07BF0, 0xFFFFFF }
        .Select(static rgb => (Color)new Color32((byte)(rgb >> 16), (byte)(rgb >> 8), (byte)rgb))];

    [Wire] int _pieces = 90;

    /// <summary>The speed at which the paper falls, in canvas units per second.</summary>
    [Wire] float _speed = 60;

    protected override void EveryFrame() => Redraw();

    protected override void Build(UiMesh mesh)
    {
        var area = Rect.Rect;
        for (int i = 0; i < _pieces; i++)
        {
            float own = Share(i, 1), time = (float)(Clock.Now % 3600) * (0.6f + own);
            float fallen = (Share(i, 2) * area.Height + time * _speed) % area.Height, sway = MathF.Sin(time + i) * 24;
            var middle = new Vector2(area.X + Share(i, 3) * area.Width + sway, area.Max.Y - fallen);
            var size = new Vector2(12 + 10 * own, 6 + 6 * Share(i, 4) * (1.2f + MathF.Sin(time * 2 + i)));
            var color = Colors[i % Colors.Length] * Ink.Fade(0.65f + 0.35f * own);
            mesh.Box(new(middle - size / 2, size), i % 3 == 0 ? 5 : 2, color, color);
            Turn(CollectionsMarshal.AsSpan(mesh.Vertices)[^4..], Matrix3x2.CreateRotation(time + i, middle));
        }
    }

    static void Turn(Span<UiVertex> quad, Matrix3x2 turn)
    {
        foreach (ref var vertex in quad) vertex.Position = Vector2.Transform(vertex.Position, turn);
    }

    /// <summary>Returns a random number from 0 to 1 that is always the same for a piece, so that it need not be stored.</summary>
    static float Share(int piece, int kind)
    {
        uint mixed = (uint)(piece * 4 + kind + 1) * 0x9E3779B9;
        mixed = (mixed ^ (mixed >> 15)) * 0x85EBCA6B;
        mixed = (mixed ^ (mixed >> 13)) * 0xC2B2AE35;
        return ((mixed ^ (mixed >> 16)) >> 8) / (float)(1 << 24);
    }
}
