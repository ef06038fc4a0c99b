namespace Hollowmere.DevTools;

/// <summary>An entry in the lists of test scenes. It has a colour while it is selected.</summary>
public sealed class TestSceneButtonBehaviour : Behaviour
{
    Color _activeColor;

    [Wire] public Button SelectTrainButton { get; private set; } = null!;
    [Wire] public Text SelectTrainButtonTitle { get; private set; } = null!;

    public int Index { get; private set; }

    public void Init(string assetName, Action onClick, Color activeColor, int index)
    {
        (SelectTrainButtonTitle.Value, _activeColor, Index) = (assetName, activeColor, index);
        SelectTrainButton.SetOnClickListener(onClick);
        Select(false);
    }

    public void Select(bool select) => SelectTrainButton.Get<Image>()!.Color = select ? _activeColor : Color.White;
}
