namespace Hollowmere.Ui;

/// <summary>
/// Tells when another page of a scroll view with equal pages comes to the front, while the player drags it or it glides on.
/// </summary>
public sealed class PanelChangeEventDispatcher : Behaviour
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

    protected override void WhenCreated() => MainScrollRect.Changed.Add(_ =>
    {
        if (ActivePanel != _deltaActivePanel) _onPanelChanged?.Invoke(_deltaActivePanel = ActivePanel);
    });
}
