namespace Pictures;

/// <summary>The picture of a model, seen a little from the right and from above.</summary>
static class Still
{
    const float Width = 2, Filled = 118 / 128f * Width, BadgeRoom = 12 / 128f * Width;
    static readonly Matrix4x4 Badge = ModelFiles.Axes * Matrix4x4.CreateScale(0.064f) * Matrix4x4.CreateTranslation(0.49f, -0.47f, 1);

    /// <param name="words">A model, then its paints and the badge in the corner, as far as it has them: "gear 9A62E0 badge-up".</param>
    public static Photograph Of(ModelFiles models, string[] words)
    {
        Ink[] paints = [.. words.Skip(1).Select(models.Colors.Find).OfType<Ink>()];
        bool hasBadge = words.Length > 1 + paints.Length;
        float room = hasBadge ? BadgeRoom : 0;
        var mesh = models.Build(words[0]);
        var head = models.Head(words[0]);
        var pieces = Shape.Pieces(mesh, Place(mesh, Filled - room, new(-room / 2, room / 2)), Paint(0, head.Paint1), Paint(1, head.Paint2));
        return new(hasBadge ? pieces.Concat(Shape.Pieces(models.Build(words[^1]), Badge, default, default)) : pieces, 0, Width);

        Color Paint(int at, Color usual) => at < paints.Length ? paints[at].Color : usual;
    }

    /// <summary>Returns how to place a model so that it fills the picture but for a margin.</summary>
    static Matrix4x4 Place(MeshBuilder mesh, float filled, Vector2 middle)
    {
        var turned = ModelFiles.Axes * Solids.Frame(default, 0, -22, 0) * Solids.Frame(default, 15, 0, 0);
        float scale = 0.1f;
        Vector2 to = default;
        for (int again = 0; again < 5; again++)                         // repeated, since parts that come nearer look larger
        {
            Vector2 low = new(float.MaxValue), high = new(float.MinValue);
            foreach (int index in mesh.Indices)
            {
                var seen = Photograph.Seen(Vector3.Transform(mesh.Vertices[index].Position, turned) * scale + new Vector3(to, 0));
                (low, high) = (Vector2.Min(low, seen), Vector2.Max(high, seen));
            }
            float larger = (filled - 2 * Shape.Soft) / Math.Max(high.X - low.X, high.Y - low.Y);
            to = (to - (low + high) / 2) * larger + middle;
            scale *= larger;
        }
        return turned * Matrix4x4.CreateScale(scale) * Matrix4x4.CreateTranslation(new(to, 0));
    }
}
