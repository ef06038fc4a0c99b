using System.Collections;

namespace Hollowmere.Ui;

/// <summary>One column of a hunt's map: its spots, and the ways that lead on from them.</summary>
public sealed class MapColumnBehaviour : OrvelKestraBehavior<PresentationContext>, IEnumerable<MapSpotView>
{
    [Wire] MapSpotView _spot1 = null!, _spot2 = null!, _spot3 = null!;
    [Wire] UiRect _linesParent = null!;
    [Wire] MapLineBehaviour _linePrefab = null!;
    [Wire] TreasureHuntSettings _settings = null!;

    TreasureHuntData? _hunt;
    MapData _map = null!;
    SpotData? _current;
    int _column;

    /// <summary>The size of the column when the ways were last drawn.</summary>
    Vector2 _size;

    public void Init(TreasureHuntData hunt, MapData map, int column, int currentSpotId, SpotClicked onClicked)
    {
        (_hunt, _map, _column, _current) = (hunt, map, column, map[currentSpotId]);
        foreach (var (row, view) in this.Index()) view.Init(hunt, map[new Int2(column, row)], _settings, onClicked);
        InitLines();
    }

    public IEnumerator<MapSpotView> GetEnumerator()
    {
        yield return _spot1;
        yield return _spot2;
        yield return _spot3;
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    protected override void EveryFrame()
    {
        if (_hunt != null && _size != Object.Rect!.Size) InitLines();
    }

    void InitLines()
    {
        _size = Object.Rect!.Size;
        Context.Pool.ReturnChildren(_linePrefab, _linesParent);
        foreach (var view in this)
            if (_map[view.Id] is { } spot)
                foreach (var target in spot.OutputPins)
                    Context.Pool.Retrieve(_linePrefab, _linesParent)!.Init(new(
                        PlaceOf(spot), PlaceOf(target), GetColor(spot, target), _hunt!.Definition.LineSpriteId, IsOvergrown(spot, target)));
    }

    /// <summary>Returns the place of a spot, measured from the middle of this column.</summary>
    Vector2 PlaceOf(SpotData spot) => new Vector2(spot.Position.X - _column, 1 - spot.Position.Y) * _size / new Vector2(1, 3);

    Color GetColor(SpotData from, SpotData to) =>
        from.Equals(_current) ? _settings.SelectionLineColor
        : !IsLost(from) ? _settings.NormalLineColor
        : IsOvergrown(from, to) ? _settings.UnusedLineColor
        : _settings.VisitedLineColor;

    /// <summary>Whether the hunt has not taken this way and can't take it any more.</summary>
    bool IsOvergrown(SpotData from, SpotData to) =>
        IsLost(from) && !from.Equals(_current) && !(_hunt!.IsVisited(from.Id) && _hunt.IsVisited(to.Id));

    /// <summary>Whether the hunt can't come to the spot any more. That includes the one where it stands.</summary>
    bool IsLost(SpotData spot) => _current?.LeadsTo(spot) == false;
}

/// <summary>Describes where a way leads and how it looks.</summary>
/// <param name="SpriteId">The sleepers between the rails.</param>
/// <param name="IsOvergrown">Whether a mere path is drawn instead of the rails.</param>
public readonly record struct LineParameters(Vector2 From, Vector2 To, Color Color, string SpriteId, bool IsOvergrown);

/// <summary>The way between two spots.</summary>
public sealed class MapLineBehaviour : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Image _rails = null!, _sleepers = null!, _path = null!;

    public void Init(LineParameters line)
    {
        var (rect, way) = (Object.Rect!, line.To - line.From);
        rect.AnchoredPosition = (line.From + line.To) / 2;
        rect.SizeDelta = rect.SizeDelta with { X = way.Length() };
        Transform.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.Atan2(way.Y, way.X));
        _rails.SetActive(!line.IsOvergrown);
        _path.SetActive(line.IsOvergrown);
        Context.Assets.LoadSprite(_sleepers, line.SpriteId);
        SetColor(line.Color);
    }

    public void SetColor(Color color) => _rails.Color = _path.Color = color;
}
