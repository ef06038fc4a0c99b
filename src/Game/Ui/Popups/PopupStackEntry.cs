namespace Hollowmere.Ui;

/// <summary>A popup and the request that it answers.</summary>
public sealed class PopupStackEntry(Popup popup, PopupParameters parameters)
{
    public Popup Popup { get; } = popup;
    public PopupParameters Parameters { get; } = parameters;

    /// <summary>From then on it can only be opened again.</summary>
    public bool IsOpenedFirstTime { get; set; }

    public bool IsFullscreen() =>
        Parameters.Options.HasFlag(PopupOptions.ForceFullscreen)
        || (!Parameters.Options.HasFlag(PopupOptions.ForceWindowed) && Popup.IsFullscreen);

    /// <summary>Instance 0 is any.</summary>
    public bool IsMatch(string popupId, ulong instanceId) =>
        Popup.Alive() && Popup.PopupId == popupId && (instanceId == 0 || instanceId == Popup.InstanceId);
}
