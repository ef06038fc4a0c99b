using System.Diagnostics.CodeAnalysis;

namespace Hollowmere.Ui;

/// <summary>Something that keeps popups of a lower priority waiting.</summary>
public interface IPopupBlocker
{
    uint Priority { get; }
}

/// <summary>Knows all popups of the game, and holds what is needed to show them.</summary>
public sealed partial class PopupSystemContext
{
    public Dictionary<string, PopupBackgroundFader> Faders { get; } = [];

    /// <summary>The templates that have been needed so far, by their ids.</summary>
    public Dictionary<string, Popup> Popups { get; } = [];
    public List<IPopupBlocker> ExternalBlockers { get; } = [];

    public GameObjectPool Pool { get; set; } = null!;
    public EventAggregator Events { get; set; } = null!;
    public PopupsParent Parent { get; set; } = null!;
    public PopupsSettings Settings => Parent.Settings;

    /// <summary>The last instance id that was assigned.</summary>
    public ulong InstanceCounter { get; private set; }

    /// <summary>Returns a new instance id. It is never 0, which stands for any instance.</summary>
    public ulong GetNextInstanceId()
    {
        if (++InstanceCounter == 0) InstanceCounter = 1;
        return InstanceCounter;
    }

    public void LoadFaders()
    {
        Faders.Clear();
        foreach (var fader in Assets.Folder<PopupBackgroundFader>(Settings.FadersFolder))
            if (!Faders.TryAdd(fader.Category, fader))
                Log.Warning($"Duplicate popup background faders with id '{fader.Category}'. Skipping..", PopupManager.LogTag);
    }

    public bool TryGetFader(string category, [NotNullWhen(true)] out PopupBackgroundFader? fader) =>
        Faders.TryGetValue(category, out fader);

    /// <summary>Finds the template of a popup, which is named after the popup's class. It is loaded when it is first needed.</summary>
    public bool TryGetPopup(string id, [NotNullWhen(true)] out Popup? popup)
    {
        if (Popups.TryGetValue(id, out popup)) return true;
        popup = _popupIdToPopup.TryGetValue(id, out var type) ? Assets.Find<Popup>(type.Name) : null;
        if (popup != null) Popups[id] = popup;
        else Log.Warning($"No popup with id '{id}' found.", PopupManager.LogTag);
        return popup != null;
    }

    public AssetRequest<Popup>? Preload(string id) =>
        _popupIdToPopup.TryGetValue(id, out var type) ? Assets.LoadAsync<Popup>(type.Name) : null;

    public void Register(IPopupBlocker blocker)
    {
        if (!ExternalBlockers.Contains(blocker)) ExternalBlockers.Add(blocker);
    }

    public void Unregister(IPopupBlocker blocker) => ExternalBlockers.Remove(blocker);

    public uint GetMaxBlockerPriority() => ExternalBlockers.Count == 0 ? 0 : ExternalBlockers.Max(static blocker => blocker.Priority);

    public void ProcessMetadata(PopupParameters parameters, MetadataExecution execution)
    {
        foreach (var metadata in parameters.Metadata)
        {
            if ((metadata.Execution & execution) == 0) continue;
            if (_metadataHandlers.TryGetValue(metadata.Category, out var handler)) handler.Process(metadata.Parameters);
            else Log.Error($"Metadata handler for category '{metadata.Category}' missing.", PopupManager.LogTag);
        }
    }
}
