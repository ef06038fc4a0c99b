namespace Pictures;

/// <summary>A solid in one colour, which a dye may change in places.</summary>
sealed record Piece(Solid Solid, Vector3 Color, float Gloss, Func<Vector3, Vector3, Vector3>? Dye = null, bool IsSkin = false,
    Func<Vector3, Vector3, Vector3>? Bend = null)
{
    const float Cell = 0.13f;

    Matrix4x4 _home = Matrix4x4.Identity;
    float _scale = 1;

    /// <summary>Whether the piece moves with the head.</summary>
    public bool IsHead { get; set; }

    /// <summary>The middle and radius of a ball around the piece. Far from it, the exact distance need not be worked out.</summary>
    public Vector3 Middle { get; set; }
    public float Reach { get; set; }

    public float Distance(Vector3 point) => Solid(Vector3.Transform(point, _home)) * _scale;
    public Vector3 ColorAt(Vector3 point) => Dye?.Invoke(Vector3.Transform(point, _home), Color) ?? Color;

    public void Place(Matrix4x4 frame, float scale)
    {
        Matrix4x4.Invert(frame, out _home);
        _scale = scale;
        Vector3 low = new(9), high = new(-9);
        for (float x = -2.4f; x < 2.4f; x += Cell)
            for (float y = -2.6f; y < 2.4f; y += Cell)
                for (float z = -2; z < 2; z += Cell)
                {
                    Vector3 point = new(x, y, z);
                    if (Solid(point) < Cell) (low, high) = (Vector3.Min(low, point), Vector3.Max(high, point));
                }
        Middle = Vector3.Transform((low + high) / 2, frame);
        Reach = (high - low).Length() / 2 * 1.1f;
    }
}
