namespace Hollowmere.Ui;

public sealed class TrainListHeadingView : Behaviour, IVirtualLayoutElement<ITrainListEntry>
{
    [Wire] Text _text = null!;
    [Wire] Text _countText = null!;
    [Wire] ButtonBehaviour _wayButton = null!;

    public Component Component => this;

    public bool IsHandled(ITrainListEntry data) => data is TrainListHeading;

    public void Init(ITrainListEntry data)
    {
        var heading = (TrainListHeading)data;
        _text.Value = heading.LocaKey.Translate();
        _countText.Value = $"{heading.Count}";
        _wayButton.SetActive(heading.Way != null);
        if (heading.Way is var (locaKey, go)) _wayButton.Init(go).SetContent(locaKey.Translate());
    }
}
