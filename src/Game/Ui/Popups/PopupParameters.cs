namespace Hollowmere.Ui;

[Flags]
public enum PopupOptions
{
    /// <summary>The popup itself decides whether it covers the screen.</summary>
    None = 0,
    ForceFullscreen = 1,
    ForceWindowed = 2,

    /// <summary>Hides what lies below a full-screen popup when that begins to open, not only when it is open.</summary>
    HideCoveredInstantly = 4,
}

/// <summary>A popup waits while one of a higher priority is open.</summary>
public static class PopupPriority
{
    public const uint Low = 100, Medium = 200, High = 300, VeryHigh = 400, Critical = 999_999;
}

/// <summary>Marks the data type of a popup, by which the popup is opened.</summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Struct)]
public sealed class PopupDataAttribute(string popupId) : Attribute
{
    public string PopupId { get; } = popupId;
}

/// <summary>A request to open a popup, with the data to show.</summary>
public sealed class PopupParameters
{
    public PopupParameters(string popupId, string serializedData, PopupOptions options) =>
        (PopupId, SerializedData, Options) = (popupId, serializedData, options);

    public PopupParameters(string popupId, object? data, PopupOptions options) =>
        (PopupId, SerializedData, Data, Options) = (popupId, "", data, options);

    public string PopupId { get; }

    /// <summary>The data as JSON; only used if <see cref="Data"/> is null.</summary>
    public string SerializedData { get; }
    public object? Data { get; set; }
    public PopupOptions Options { get; }
    public List<PopupMetadata> Metadata { get; } = [];

    public static PopupParameters Create(string popupId, string serializedData, PopupOptions options) =>
        new(popupId, serializedData, options);
    public static PopupParameters Create<T>(string popupId, T data, PopupOptions options) => new(popupId, (object?)data, options);

    /// <summary>Returns null if no popup shows data of this type.</summary>
    public static PopupParameters? Create<T>(T data, PopupOptions options) where T : notnull =>
        PopupManager.Instance.Context.TryGetPopupId(data, out string? id) ? Create(id, data, options) : null;

    public PopupParameters AddMetadata(IEnumerable<IPopupMetadata>? metadata)
    {
        foreach (var one in metadata ?? []) AddMetadata(one);
        return this;
    }

    public PopupParameters AddMetadata<T>(T metadata) where T : IPopupMetadata
    {
        if (!JsonUtils.TrySerialize(metadata, out string json)) return this;
        if (PopupManager.Instance.Context.MetadataToCategory.TryGetValue(metadata.GetType(), out string? category))
            Metadata.Add(new PopupMetadata(category, json, metadata.Execution));
        else
            Log.Error(
                $"No metadata category found for '{metadata.GetType().Name}'. Are you perhaps missing PopupMetadataAttribute?",
                PopupManager.LogTag);
        return this;
    }
}
