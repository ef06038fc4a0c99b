namespace Hollowmere.Minigames.TrainRepair;

/// <summary>
/// Paint on a side that faces along x. Its strokes are the splines below this object. A brush removes it, vertex by vertex.
/// </summary>
public sealed class GraffitiCleaning : Behaviour
{
    /// <summary>Metres between the vertices of a stroke.</summary>
    const float Spacing = 0.02f;

    const float FadeTime = 0.25f;

    [Wire] Model _model = null!;
    [Wire] float _brushStrength = 1, _brushWorldRadius = 1, _strokeWidth = 0.1f;

    /// <summary>The colours of the strokes, which are used in turn.</summary>
    [Wire] List<Color> _paints = [];

    readonly List<Vector3> _transformedVertices = [];
    readonly List<Color32> _fresh = [];
    Color32[] _colors = [];

    /// <summary>Returns how much of the paint is left, from 1 down to 0.</summary>
    public float GetGraffitiAmount() => _colors.Sum(static color => color.A) / (255f * _colors.Length);

    public void ResetGraffiti() => Show([.. _fresh]);

    /// <summary>Fades out the paint that the brush has left.</summary>
    public void ClearGraffiti()
    {
        var left = _colors;
        Tween.Value(1, 0, FadeTime, share => Show(Array.ConvertAll(left, color => color with { A = (byte)(color.A * share) }))).On(this);
    }

    /// <summary>Cleans the whole way of the brush between two frames, so that a fast movement leaves no gaps.</summary>
    public void ApplyStroke(Vector3 from, Vector3 to)
    {
        int dabs = 1 + (int)(2 * Vector3.Distance(from, to) / _brushWorldRadius);
        for (int i = 1; i <= dabs; i++) ApplyBrushAtPosition(Vector3.Lerp(from, to, i / (float)dabs));
        Show(_colors);
    }

    protected override void WhenCreated()
    {
        var mesh = new MeshBuilder();
        foreach (var stroke in Transform) Draw(mesh, stroke.Get<Spline>()!, _paints[stroke.SiblingIndex % _paints.Count]);
        _model.Mesh = new(nameof(GraffitiCleaning), mesh);
        _model.SharedMaterial = new(nameof(GraffitiCleaning), "paint") { Keywords = "PAINT" };
        ResetGraffiti();
    }

    protected override void WhenDestroyed() => Destroy(_model.Mesh);

    void ApplyBrushAtPosition(Vector3 position)
    {
        for (int i = 0; i < _colors.Length; i++)
        {
            float nearness = 1 - Vector3.DistanceSquared(_transformedVertices[i], position) / (_brushWorldRadius * _brushWorldRadius);
            float left = MathF.Ceiling(255 * (1 - MathF.Min(nearness * _brushStrength, 1)));
            if (left < _colors[i].A) _colors[i] = _colors[i] with { A = (byte)left };
        }
    }

    void Draw(MeshBuilder mesh, Spline stroke, Color paint)
    {
        int steps = (int)(stroke.Length / Spacing);
        for (int i = 0; i <= steps; i++)
        {
            float share = i / (float)steps, toEnd = MathF.Min(1, Math.Min(i, steps - i) * Spacing / (_strokeWidth / 2));
            float width = _strokeWidth * MathF.Sqrt(toEnd * (2 - toEnd));
            var across = Vector3.Normalize(Vector3.Cross(stroke.Direction(share), Transform.Right)) * width / 2;
            Add(mesh, stroke.At(share) - across, paint);
            Add(mesh, stroke.At(share) + across, paint);
            if (i == 0) continue;
            mesh.Triangle(mesh.Count - 4, mesh.Count - 3, mesh.Count - 2);
            mesh.Triangle(mesh.Count - 3, mesh.Count - 2, mesh.Count - 1);
        }
    }

    void Add(MeshBuilder mesh, Vector3 point, Color paint)
    {
        mesh.Add(Transform.ToLocal(point), Vector3.UnitX, default);
        _transformedVertices.Add(point);
        _fresh.Add(paint);
    }

    void Show(Color32[] colors) => _model.Mesh!.SetColors(_colors = colors);
}
