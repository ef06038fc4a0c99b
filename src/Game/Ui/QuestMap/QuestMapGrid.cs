namespace Hollowmere.Ui;

/// <summary>The cards of a quest map in their columns and rows. A map with many rows is drawn smaller.</summary>
public sealed class QuestMapGrid : OrvelKestraBehavior<PresentationContext>
{
    const float ScrollTime = 0.7f;

    readonly List<QuestSpotView> _views = [];

    [Wire] ScrollView _scroll = null!;
    [Wire] UiRect _board = null!, _spotsParent = null!;
    [Wire] QuestSpotView _spotPrefab = null!;
    [Wire] QuestMapConnectionsBehaviour _connections = null!;

    /// <summary>From the middle of a card to that of its neighbours.</summary>
    [Wire] Vector2 _cell;
    [Wire] float _roomForRows;

    Tween? _scrolling;
    int _columns;

    public void Init(MapData map)
    {
        _columns = map.Size.X;
        float scale = MathF.Min(1, _roomForRows / (map.Size.Y * _cell.Y));
        _board.LocalScale = new(scale);
        _scroll.Content.SizeDelta = _scroll.Content.SizeDelta with { X = _columns * _cell.X * scale };
        _views.Clear();
        Context.Pool.ReturnChildren(_spotPrefab, _spotsParent);
        foreach (var spot in map.Spots.Values.Where(spot => QuestSpot.Of(spot, Context) != null))
        {
            _views.Add(Context.Pool.Retrieve(_spotPrefab, _spotsParent)!);
            _views[^1].Object.Rect!.AnchoredPosition = MiddleOf(spot);
            _views[^1].Init(spot);
        }
        _connections.Init(map, MiddleOf);
    }

    public void Refresh() => _views.ForEach(static view => view.Refresh());

    public void ScrollTo(int column)
    {
        _scrolling?.Kill();
        _scroll.HorizontalPosition = 0;
        _scrolling = Tween.Value(0, (float)column / Math.Max(1, _columns - 1), ScrollTime, share => _scroll.HorizontalPosition = share)
            .Ease(Ease.QuadInOut).On(this);
    }

    Vector2 MiddleOf(SpotData spot) => new Vector2(spot.Position.X + 0.5f, (spot.Map.Size.Y - 1) / 2f - spot.Position.Y) * _cell;
}
