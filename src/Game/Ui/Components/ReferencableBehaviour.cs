namespace Hollowmere.Ui;

/// <summary>
/// Gives an object an id by which settings and lessons find it, in whatever scene it stands. Content writes <c>ref="…"</c>.
/// </summary>
public sealed class ReferencableBehaviour : Behaviour
{
    [Wire] string _referenceGuid = "";

    public string GetReferenceGuid() => _referenceGuid;

    /// <summary>For views that are made while the game runs.</summary>
    public void SetCustomReferenceGuid(string id) => _referenceGuid = id;
}

/// <summary>Refers to an object of a scene by its id.</summary>
[Wire]
public sealed class ReferencableGameObject
{
    public string ReferenceGuid { get; private set; } = "";

    public bool HasValue => ReferenceGuid != "";

    /// <summary>The first object with the id; null if no id is set.</summary>
    public SceneObject? Value => HasValue ? Values.First() : null;

    /// <summary>All objects with the id, active or not.</summary>
    public IReadOnlyList<SceneObject> Values
    {
        get
        {
            var found = new List<ReferencableBehaviour>();
            Scenes.GetAll(found, inactive: true);
            SceneObject[] values = [.. found.Where(one => one.GetReferenceGuid() == ReferenceGuid).Select(static one => one.Object)];
            return values.Length > 0
                ? values
                : throw new InvalidOperationException($"No scene has an object with ref=\"{ReferenceGuid}\".");
        }
    }
}
