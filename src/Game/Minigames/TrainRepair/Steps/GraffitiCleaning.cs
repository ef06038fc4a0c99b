namespace Hollowmere.Minigames.TrainRepair;

/// <summary>
/// Paint on a side that faces along x. Its strokes are the splines below this object. A brush removes it, vertex by vertex.
/// </summary>
public sealed class GraffitiCleaning : Behaviour
{
    /// <summary>Metres between the vertices of a stroke.</summary>
    const float Spacing = 0.02f;

    const float FadeTime = 0.25f;

    /// <summary>
    /// The size of the grid into which the vertices are sorted: columns along z, rows along y. The brush only changes vertices in the cells
    /// that it touches.
    /// </summary>
    const int Columns = 40, Rows = 20;

    [Wire] Model _model = null!;
    [Wire] float _brushStrength = 1, _brushWorldRadius = 1, _strokeWidth = 0.1f;

    /// <summary>The colours of the strokes, which are used in turn.</summary>
    [Wire] List<Color> _paints = [];

    readonly List<Vector3> _transformedVertices = [];
    readonly List<Color32> _fresh = [];
    readonly List<int>[,] _meshIndices = new List<int>[Columns, Rows];
    Vector3 _min, _max;
    Color32[] _colors = [];

    /// <summary>The sum of the alpha values of all vertices.</summary>
    int _currentGraffitiAlpha;

    /// <summary>Returns how much of the paint is left, from 1 down to 0.</summary>
    public float GetGraffitiAmount() => _currentGraffitiAlpha / (255f * _colors.Length);

    public void ResetGraffiti()
    {
        Show([.. _fresh]);
        _currentGraffitiAlpha = _colors.Sum(static color => color.A);
    }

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
        InitMeshIndexation();
        _model.Mesh = new(nameof(GraffitiCleaning), mesh);
        _model.SharedMaterial = new(nameof(GraffitiCleaning), "paint") { Keywords = "PAINT" };
        ResetGraffiti();
    }

    protected override void WhenDestroyed() => Destroy(_model.Mesh);

    void InitMeshIndexation()
    {
        _min = _transformedVertices.Aggregate(Vector3.Min);
        _max = _transformedVertices.Aggregate(Vector3.Max);
        foreach (var (index, vertex) in _transformedVertices.Index())
        {
            var (column, row) = CellOf(vertex);
            (_meshIndices[column, row] ??= []).Add(index);
        }
    }

    (int Column, int Row) CellOf(Vector3 position)
    {
        var share = (position - _min) / (_max - _min);
        return (Math.Clamp((int)(share.Z * Columns), 0, Columns - 1), Math.Clamp((int)(share.Y * Rows), 0, Rows - 1));
    }

    void ApplyBrushAtPosition(Vector3 position)
    {
        var (first, last) = (CellOf(position - new Vector3(_brushWorldRadius)), CellOf(position + new Vector3(_brushWorldRadius)));
        for (int column = first.Column; column <= last.Column; column++)
        {
            for (int row = first.Row; row <= last.Row; row++)
                _meshIndices[column, row]?.ForEach(index => Fade(index, position));
        }
    }

    /// <summary>Removes paint from a vertex, the more the nearer it is to the middle of the brush.</summary>
    void Fade(int index, Vector3 brush)
    {
        float nearness = 1 - Vector3.DistanceSquared(_transformedVertices[index], brush) / (_brushWorldRadius * _brushWorldRadius);
        float left = MathF.Ceiling(255 * (1 - MathF.Min(nearness * _brushStrength, 1)));
        if (left >= _colors[index].A) return;
        _currentGraffitiAlpha -= _colors[index].A - (byte)left;
        _colors[index] = _colors[index] with { A = (byte)left };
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
