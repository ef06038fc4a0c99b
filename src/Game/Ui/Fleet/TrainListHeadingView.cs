namespace Hollowmere.Ui;

public sealed class TrainListHeadingView : OrvelKestraBehavior<PresentationContext>, IVirtualLayoutElement<ITrainListEntry>
{
    [Wire] Text _text = null!;
    [Wire] Text _countText = null!;
    [Wire] Image _eventIcon = null!;
    [Wire] ButtonBehaviour _wayButton = null!;

    public Component Component => this;

    public bool IsHandled(ITrainListEntry data) => data is TrainListHeading;

    public void Init(ITrainListEntry data)
    {
        var heading = (TrainListHeading)data;
        _text.Value = heading.LocaKey.Translate();
        _countText.Value = $"{heading.Count}";
        Context.Assets.LoadSprite(_eventIcon, heading.SpriteId);
        _wayButton.SetActive(heading.Way != null);
        if (heading.Way is var (locaKey, go)) _wayButton.Init(go).SetContent(locaKey.Translate());
    }
}
