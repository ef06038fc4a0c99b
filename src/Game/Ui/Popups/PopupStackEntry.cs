namespace Hollowmere.Ui;

/// <summary>A popup and the request that it answers.</summary>
public sealed class PopupStackEntry(Popup popup, PopupParameters parameters)
{
    public Popup Popup { get; } = popup;
    public PopupParameters Parameters { get; } = parameters;

    /// <summary>Whether the popup has already been open; from then on it can only be reopened.</summary>
    public bool IsOpenedFirstTime { get; set; }

    public bool IsFullscreen() =>
        Parameters.Options.HasFlag(PopupOptions.ForceFullscreen)
        || (!Parameters.Options.HasFlag(PopupOptions.ForceWindowed) && Popup.IsFullscreen);

    /// <summary>An instance id of 0 matches any.</summary>
    public bool IsMatch(string popupId, ulong instanceId) =>
        Popup.Alive() && Popup.PopupId == popupId && (instanceId == 0 || instanceId == Popup.InstanceId);
}
