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
public readonly record struct ReferencableGameObject(string ReferenceGuid)
{
    public static ReferencableGameObject Parse(string id) => new(id);

    /// <summary>Returns one of the objects; null without an id. Throws if there is an id, but no object has it.</summary>
    public SceneObject? GetValue() => string.IsNullOrEmpty(ReferenceGuid) ? null : GetValues().FirstOrDefault()
        ?? throw new InvalidOperationException(
            $"Corresponding type {nameof(ReferencableBehaviour)} does not exist in the current context. Reference GUID={ReferenceGuid}");

    /// <summary>Returns all objects with the id that are shown.</summary>
    public List<SceneObject> GetValues()
    {
        using var loan = ListPool<ReferencableBehaviour>.Get(out var all);
        Scenes.GetAll(all);
        var values = new List<SceneObject>();
        foreach (var one in all)
        {
            if (one.GetReferenceGuid() == ReferenceGuid) values.Add(one.Object);
        }
        return values;
    }
}
