namespace Hollowmere.Ui;

public enum ProcessLinkAction { Custom = -1, OpenURL = 0, CopyToClipboard = 1 }

/// <summary>Handles clicks on the links of the text on the same object.</summary>
public sealed class ProcessLinksBehaviour : OrvelKestraBehavior<MainContext>, IPointerClick
{
    [Wire] ProcessLinkAction _linkAction;

    /// <summary>Raised with the value of the clicked link if the action is <see cref="ProcessLinkAction.Custom"/>.</summary>
    [Wire]
    public Signal<string> CustomAction { get; } = new();

    public void OnPointerClick(PointerEvent e)
    {
        if (Get<Text>()?.LinkAt(e.Position) is { } link) ProcessLink(link);
    }

    void ProcessLink(string link)
    {
        if (_linkAction == ProcessLinkAction.OpenURL) Context.Backend.ShowPage(link);
        else if (_linkAction == ProcessLinkAction.CopyToClipboard) Device.Clipboard = link;
        else CustomAction.Raise(link);
    }
}
