using System.Diagnostics.CodeAnalysis;

namespace Hollowmere.DevTools;

/// <summary>Lets a test driver find the objects that templates have tagged with an id, and name each of them by a text.</summary>
public static class Automation
{
    const char IndexMark = '|';

    public static bool IsDisabled => Registry.IsDisabled;

    static AutomationInternal Registry => Host.Current.Get<AutomationInternal>();

    /// <summary>Switches the automation off. It can't be switched on again.</summary>
    public static void Disable() => Registry.Disable();

    public static bool TryGetFirstTarget(string id, [NotNullWhen(true)] out SceneObject? target) =>
        (target = Registry[id].FirstOrDefault()) != null;

    public static bool TryGetFirstActiveTarget(string id, [NotNullWhen(true)] out SceneObject? target) =>
        (target = Registry[id].FirstOrDefault(static one => one.ActiveInTree)) != null;

    public static List<SceneObject> GetAllTargets(string id) => HierarchicalSortGameObjects([.. Registry[id]]);
    public static List<SceneObject> GetAllActiveTargets(string id) => GetAllTargets(id).FindAll(static one => one.ActiveInTree);

    public static bool TryGetFirstParentWithId(string id, SceneObject from, [NotNullWhen(true)] out SceneObject? target) =>
        (target = Line(from).Skip(1).FirstOrDefault(above => above.Get<AutomationReference>()?.Id == id)) != null;

    public static bool TryGetFirstChildWithId(string id, SceneObject from, [NotNullWhen(true)] out SceneObject? target)
    {
        var tagged = new List<AutomationReference>();
        from.GetAllInChildren(tagged);
        return (target = tagged.Find(one => one.Id == id)?.Object) != null;
    }

    /// <summary>Returns the object's id, followed by its index if several active objects have the same id.</summary>
    public static string? GetIdOf(SceneObject target) => target.Get<AutomationReference>()?.Id is not { } id ? null
        : GetAllActiveTargets(id) is { Count: > 1 } same ? $"{id}{IndexMark}{same.IndexOf(target)}"
        : id;

    public static SceneObject? GetObjectOf(string processedId) => processedId.Split(IndexMark) is [var id, var index]
        ? GetAllActiveTargets(id).ElementAtOrDefault(int.Parse(index, CultureInfo.InvariantCulture))
        : TryGetFirstActiveTarget(processedId, out var only) ? only : null;

    /// <summary>Sorts objects in the order in which they stand in the tree.</summary>
    public static List<SceneObject> HierarchicalSortGameObjects(List<SceneObject> objects)
    {
        static int[] Place(SceneObject one) => [.. Line(one).Reverse().Select(static step => step.Transform.SiblingIndex)];

        objects.Sort(static (a, b) => Place(a).AsSpan().SequenceCompareTo(Place(b)));
        return objects;
    }

    /// <summary>Returns the object and all its parents.</summary>
    static IEnumerable<SceneObject> Line(SceneObject? from)
    {
        for (; from != null; from = from.Transform.Parent?.Object) yield return from;
    }
}

sealed class AutomationInternal
{
    readonly List<(string Id, SceneObject Target)> _tags = [];

    public bool IsDisabled { get; private set; }

    /// <summary>The objects with this id that still exist, in the order in which they were registered.</summary>
    public IEnumerable<SceneObject> this[string id] =>
        _tags.Where(tag => tag.Id == id && tag.Target.Alive()).Select(static tag => tag.Target);

    public void Disable()
    {
        IsDisabled = true;
        _tags.Clear();
    }

    public void Register(string id, SceneObject target)
    {
        if (!IsDisabled && id != "" && !_tags.Contains((id, target))) _tags.Add((id, target));
    }

    public void UnRegister(string id, SceneObject target) => _tags.Remove((id, target));
}
