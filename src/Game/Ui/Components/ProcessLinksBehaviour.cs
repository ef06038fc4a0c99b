namespace Hollowmere.Ui;

public enum ProcessLinkAction { Custom = -1, OpenURL = 0, CopyToClipboard = 1 }

/// <summary>Copies the links of the text on the same object, or hands them to the view, instead of opening them.</summary>
public sealed class ProcessLinksBehaviour : OpenHyperlinks
{
    [Wire] ProcessLinkAction _linkAction;

    /// <summary>Raised with the value of the clicked link if the action is <see cref="ProcessLinkAction.Custom"/>.</summary>
    [Wire]
    public Signal<string> CustomAction { get; } = new();

    protected override void ProcessLink(string linkId)
    {
        if (_linkAction == ProcessLinkAction.OpenURL) base.ProcessLink(linkId);
        else if (_linkAction == ProcessLinkAction.CopyToClipboard) Device.Clipboard = linkId;
        else CustomAction.Raise(linkId);
    }
}
