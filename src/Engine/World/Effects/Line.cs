using System.Runtime.InteropServices;

namespace Engine;

/// <summary>A flat band along points in the object's own space, such as a route or a border.</summary>
public sealed class Line : Terrain
{
    [Wire] List<Vector3> _points = [];
    [Wire] float _width = 1;
    [Wire] Paint _color = new("white");

    public IReadOnlyList<Vector3> Points => _points;

    public void Set(IEnumerable<Vector3> points)
    {
        _points = [.. points];
        Rebuild();
    }

    protected override void Build()
    {
        var mesh = new MeshBuilder();
        var line = CollectionsMarshal.AsSpan(_points);
        float half = _width / 2;
        var ink = Colors[_color.Name];
        for (int i = 1; i < line.Length; i++) TrackBuilder.Band(mesh, line, i, 1, new(-half, 0), new(half, 0), ink);
        Show(mesh);
    }
}
