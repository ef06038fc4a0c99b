namespace Hollowmere.Ui;

/// <summary>Tells which page of a scroll view with equal pages is in front while the player drags it.</summary>
public sealed class PanelChangeEventDispatcher : Behaviour, IDrag
{
    Action<int>? _onPanelChanged;
    int _deltaActivePanel;

    [Wire]
    public ScrollView MainScrollRect { get => field ??= Get<ScrollView>()!; set; }
    [Wire]
    public int NumberOfPanels { get; set; } = 5;

    public int ActivePanel
    {
        get
        {
            var content = MainScrollRect.Content;
            return Math.Clamp((int)MathF.Round(-content.AnchoredPosition.X / (content.Size.X / NumberOfPanels)), 0, NumberOfPanels - 1);
        }
    }

    public void Init(Action<int> onPanelChanged) => _onPanelChanged = onPanelChanged;

    public void OnDrag(PointerEvent e)
    {
        if (ActivePanel != _deltaActivePanel) _onPanelChanged?.Invoke(_deltaActivePanel = ActivePanel);
    }
}
