namespace Hollowmere.Ui;

/// <summary>Opens the links of the text on the same object in a browser. The one under the pointer is lighter.</summary>
public class OpenHyperlinks : OrvelKestraBehavior<MainContext>, IPointerEnter, IPointerExit, IPointerClick
{
    PointerEvent? _pointer;

    Text Text => field ??= Get<Text>()!;

    public void OnPointerEnter(PointerEvent e) => _pointer = e;

    public void OnPointerExit(PointerEvent e)
    {
        _pointer = null;
        Text.LitLink = null;
    }

    public void OnPointerClick(PointerEvent e)
    {
        if (Text.LinkAt(e.Position) is { } link) ProcessLink(link);
    }

    protected virtual void ProcessLink(string linkId) => Context.Backend.ShowPage(linkId);

    protected override void EveryFrame()
    {
        if (_pointer != null) Text.LitLink = Text.LinkAt(_pointer.Position);
    }
}
