namespace Hollowmere.Ui;

/// <summary>
/// Gives an object an id by which settings and lessons find it in any scene. Content files write the id as <c>ref="…"</c>.
/// </summary>
public sealed class ReferencableBehaviour : Behaviour
{
    [Wire] string _referenceGuid = "";

    public string GetReferenceGuid() => _referenceGuid;

    /// <summary>Sets the id of a view that is created while the game runs.</summary>
    public void SetCustomReferenceGuid(string id) => _referenceGuid = id;
}

/// <summary>Refers to objects of the scenes by the id that their templates or views give them.</summary>
/// <param name="SavedName">The name of the object that was chosen while the game runs, for messages; content files only have its id.</param>
public record struct ReferencableGameObject(string ReferenceGuid, string SavedName = "")
{
    public readonly bool HasValue => !string.IsNullOrEmpty(ReferenceGuid);

    public static ReferencableGameObject Parse(string id) => new(id);

    public void SetValue(ReferencableBehaviour target) => this = new(target.GetReferenceGuid(), target.Object.Name);
    public void ClearValue() => this = new("");

    /// <summary>Returns one of the objects, if possible one that is shown; null without an id. Throws if no object has the id.</summary>
    public readonly SceneObject? GetValue() => HasValue ? GetValues().MaxBy(static one => one.ActiveInTree) : null;

    /// <summary>Returns all objects with the id, also hidden ones. Throws if there are none.</summary>
    public readonly List<SceneObject> GetValues() => Find(inactive: true) is { Count: > 0 } values ? values
        : throw new InvalidOperationException(
            $"Corresponding type {nameof(ReferencableBehaviour)} does not exist in the current context."
            + $" Reference GUID={ReferenceGuid} Name={SavedName}");

    /// <summary>Returns the objects with the id that are shown now.</summary>
    public readonly List<SceneObject> FindShown() => HasValue ? Find(inactive: false) : [];

    readonly List<SceneObject> Find(bool inactive)
    {
        using var loan = ListPool<ReferencableBehaviour>.Get(out var all);
        Scenes.GetAll(all, inactive);
        var values = new List<SceneObject>();
        foreach (var one in all)
        {
            if (one.GetReferenceGuid() == ReferenceGuid) values.Add(one.Object);
        }
        return values;
    }
}
