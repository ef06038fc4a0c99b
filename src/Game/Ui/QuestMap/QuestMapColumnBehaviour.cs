namespace Hollowmere.Ui;

/// <summary>One column of a quest map. A row without a place stays free, so that the rows of all columns line up.</summary>
public sealed class QuestMapColumnBehaviour : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Column _spotsLayout = null!;
    [Wire] QuestSpotView _spotPrefab = null!;
    [Wire] UiRect _blockerPrefab = null!;

    /// <summary>The free space between two rows.</summary>
    public float Spacing { get => _spotsLayout.Gap; set => _spotsLayout.Gap = value; }

    public Vector2 SpotSize => _spotPrefab.Object.Rect!.Size;

    /// <param name="columnIndex">The first column is 0.</param>
    public void Init(MapData map, int columnIndex)
    {
        var parent = _spotsLayout.Object.Rect!;
        Context.Pool.ReturnChildren(_spotPrefab, parent);
        Context.Pool.ReturnChildren(_blockerPrefab, parent);
        for (int row = 0; row < map.Size.Y; row++)
        {
            if (map[new Int2(columnIndex, row)] is { } spot && QuestSpot.Of(spot, Context) != null)
                Context.Pool.Retrieve(_spotPrefab, parent)!.Init(spot);
            else Context.Pool.Retrieve(_blockerPrefab, parent);
        }
    }

    public void Refresh()
    {
        foreach (var one in _spotsLayout.Transform) one.Get<QuestSpotView>()?.Refresh();
    }

    /// <summary>Returns the free space above the first row of a column with this height.</summary>
    public float GetTopPadding(MapData map, float height) => (height - (Spacing * (map.Size.Y - 1) + SpotSize.Y * map.Size.Y)) / 2;
}
