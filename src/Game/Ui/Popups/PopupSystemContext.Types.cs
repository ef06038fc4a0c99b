/*
 * Builds the tables that link popup ids, data types, popup classes and metadata categories, using
 * the attributes on the types as keys. LoadTypeMappings adds to its tables and skips modules it
 * has seen, whereas LoadHandlers starts afresh on each call. A type that lacks its attribute or
 * generic base is logged and left out, and the scan goes on. TryGetPopup later uses the name of
 * the mapped popup class to find its template.
 */
using System.Diagnostics.CodeAnalysis;
using System.Reflection;

namespace Hollowmere.Ui;

/// <summary>Finds the popups, their data and the handlers of metadata by reflection, once at the start.</summary>
public sealed partial class PopupSystemContext
{
    readonly Dictionary<Type, string> _dataToPopupId = [], _popupToPopupId = [], _metadataToCategory = [];
    readonly Dictionary<string, Type> _popupIdToData = [], _popupIdToPopup = [];
    readonly Dictionary<string, PopupMetadataHandler> _metadataHandlers = [];
    readonly HashSet<Assembly> _modules = [];

    public IReadOnlyDictionary<Type, string> MetadataToCategory => _metadataToCategory;
    public IReadOnlyDictionary<Type, string> DataToPopupId => _dataToPopupId;
    public IReadOnlyDictionary<string, Type> PopupIdToData => _popupIdToData;
    public IReadOnlyDictionary<Type, string> PopupToPopupId => _popupToPopupId;
    public IReadOnlyDictionary<string, PopupMetadataHandler> MetadataHandlers => _metadataHandlers;

    /// <summary>Finds the popup for data by their runtime type.</summary>
    public bool TryGetPopupId(object data, [NotNullWhen(true)] out string? popupId)
    {
        // The lookup needs the exact runtime type: an object of a class derived from a mapped data
        // type is not found.
        if (_dataToPopupId.TryGetValue(data.GetType(), out popupId)) return true;
        Log.Warning($"No popup found for parameters of type {data.GetType().Name}.", PopupManager.LogTag);
        return false;
    }

    /// <summary>Adds the types of these modules, unless an earlier game in this process has already added them.</summary>
    public void LoadTypeMappings(IEnumerable<Assembly> modules)
    {
        // HashSet.Add returns true only for a module that is not yet in the set, so it both
        // filters and records.
        foreach (var module in modules.Where(_modules.Add))
        {
            foreach (var type in module.GetClassesAssignableTo<Popup>()) MapPopup(type);
            foreach (var type in ClassNames.TypesOf(module))
                if (!type.IsInterface && type.IsAssignableTo(typeof(IPopupMetadata))) MapMetadata(type);
        }
    }

    public void LoadHandlers(IEnumerable<Assembly> modules)
    {
        _metadataHandlers.Clear();
        foreach (var type in modules.SelectMany(static module => module.GetClassesAssignableTo<PopupMetadataHandler>()))
        {
            // Yields the base with its arguments filled in; the first is the metadata type, whose
            // attribute names the category. If two handlers share a category, the later one
            // replaces the earlier.
            if (!type.IsSubclassOfRawGeneric(typeof(PopupMetadataHandler<,>), out var handler))
                Complain($"Failed to match metadata category to handler for '{type.Name}'.");
            else if (handler.GenericTypeArguments[0].GetCustomAttribute<PopupMetadataAttribute>() is { } metadata)
                _metadataHandlers[metadata.Category] = (PopupMetadataHandler)Activator.CreateInstance(type)!;
            else
                Complain($"No PopupMetadataAttribute found for '{type.Name}' on data '{handler.GenericTypeArguments[0].Name}'. Skipping..");
        }
    }

    void MapPopup(Type type)
    {
        if (!type.IsSubclassOfRawGeneric(typeof(Popup<,>), out var popup))
        {
            Complain($"Failed to match popup id to popup for '{type.Name}'.");
            return;
        }
        var data = popup.GenericTypeArguments[0];
        if (data.GetCustomAttribute<PopupDataAttribute>() is not { PopupId: var id })
        {
            Complain($"No PopupDataAttribute found for '{type.Name}' on data '{data.Name}'. Skipping..");
            return;
        }
        // The id on the data type ties all four tables together: if popup P shows data D marked
        // "shop", both P and D lead to "shop", and "shop" leads back to each.
        _popupToPopupId[type] = _dataToPopupId[data] = id;
        (_popupIdToData[id], _popupIdToPopup[id]) = (data, type);
    }

    void MapMetadata(Type type)
    {
        // Without an entry here, AddMetadata logs an error and leaves the metadata out of the
        // request.
        if (type.GetCustomAttribute<PopupMetadataAttribute>() is { } metadata) _metadataToCategory[type] = metadata.Category;
        else Complain($"Metadata type '{type.Name}' is missing PopupMetadataAttribute.");
    }

    static void Complain(string text) => Log.Error(text, PopupManager.LogTag);
}
