namespace Hollowmere.Minigames;

/// <summary>Draws a block or the inside of a wagon as small crates, as large as there is room for.</summary>
public sealed class UITileGrid : OrvelKestraBehavior<PresentationContext>
{
    const int LeastCells = 3;

    [Wire] Image _tile = null!;
    [Wire] Color _tint = Color.White;

    public void Init(TrainTrisBlock? block) => Init(block?.Tiles ?? [], block?.Width ?? 0, block?.Height ?? 0);
    public void Init(TrainTrisWagonData wagon) => Init(wagon.Cells.Except(wagon.Blocked), wagon.Width, wagon.Height);

    void Init(IEnumerable<Int2> cells, int width, int height)
    {
        var room = Object.Rect!.Size;
        float side = MathF.Min(room.X / Math.Max(LeastCells, width), room.Y / Math.Max(LeastCells, height));
        Context.Pool.ReturnChildren(_tile, Transform);
        foreach (var cell in cells)
        {
            var tile = Context.Pool.Retrieve(_tile, Transform)!;
            tile.Color = _tint;
            tile.Rect.SizeDelta = new(side);
            tile.Rect.AnchoredPosition = (cell - new Vector2(width - 1, height - 1) / 2) * side;
        }
    }
}
