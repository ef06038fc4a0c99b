using System.Diagnostics.CodeAnalysis;

namespace Hollowmere.Ui;

/// <summary>
/// The methods for callers that know the type of a popup or of its data. An instance id of 0 stands for any popup of the class.
/// </summary>
public sealed partial class PopupManager
{
    /// <summary>Called instead of opening a popup that the game does not have.</summary>
    public Action? WhenMissing { get; set; }

    public void Open<TData>(TData data, params IPopupMetadata[] metadata) where TData : notnull => Open(data, metadata, PopupOptions.None);

    public void Open<TData>(TData data, PopupOptions options, params IPopupMetadata[] metadata) where TData : notnull =>
        Open(data, metadata, options);

    public void Open<TData>(TData data, IEnumerable<IPopupMetadata>? metadata, PopupOptions options = PopupOptions.None)
        where TData : notnull
    {
        if (PopupParameters.Create(data, options) is { } parameters) Open(parameters.AddMetadata(metadata));
        else WhenMissing?.Invoke();
    }

    public void Open<TData>(string popupId, TData data, PopupOptions options = PopupOptions.None) where TData : notnull =>
        Open(PopupParameters.Create(popupId, data, options));

    public void OpenByType<TPopup>(IEnumerable<IPopupMetadata>? metadata = null, PopupOptions options = PopupOptions.None)
        where TPopup : Popup =>
        OpenByType(typeof(TPopup), metadata, options);

    /// <summary>Shows new data in an open popup as if it had just been opened with them.</summary>
    public void Update<TData>(ulong instanceId, TData data) where TData : notnull
    {
        if (Context.TryGetPopupId(data, out string? id)) Update(id, instanceId, data);
    }

    public void Update<TData>(string popupId, ulong instanceId, TData data) => _stack?.Update(popupId, instanceId, data);

    public void Close<TPopup>(ulong instanceId = 0, bool instant = false) where TPopup : Popup
    {
        if (TryGetId<TPopup>(out string? id)) Close(id, instanceId, instant);
    }

    public void CloseBelow<TPopup>(ulong instanceId = 0, bool instant = true) where TPopup : Popup
    {
        if (TryGetId<TPopup>(out string? id)) CloseBelow(id, instanceId, instant);
    }

    public void CloseSpecific<TPopup>(ulong instanceId = 0, bool instant = false) where TPopup : Popup
    {
        if (TryGetId<TPopup>(out string? id)) CloseSpecific(id, instanceId, instant);
    }

    public bool IsVisible<TPopup>(ulong instanceId = 0) where TPopup : Popup =>
        TryGetId<TPopup>(out string? id) && IsVisible(id, instanceId);

    public TPopup? Get<TPopup>(ulong instanceId = 0) where TPopup : Popup =>
        TryGetId<TPopup>(out string? id) ? Get(id, instanceId) as TPopup : null;

    /// <summary>Whether the game has such a popup, open or not.</summary>
    public bool Has<TPopup>() where TPopup : Popup => TryGetId<TPopup>(out _);

    /// <summary>Whether the popup on top is one of the class.</summary>
    public bool TryPeek<TPopup>([NotNullWhen(true)] out TPopup? popup) where TPopup : Popup => (popup = Peek() as TPopup) != null;

    bool TryGetId<TPopup>([NotNullWhen(true)] out string? id) where TPopup : Popup =>
        Context.PopupToPopupId.TryGetValue(typeof(TPopup), out id);
}
