using System.Collections;

namespace Engine;

/// <summary>
/// Copies object trees, materials and settings: what content can set is copied, references inside the tree are aimed at the
/// copy, assets are shared, and all else is as the constructor leaves it.
/// </summary>
sealed class Cloner
{
    readonly Dictionary<object, object> _copies = new(ReferenceEqualityComparer.Instance);

    public static T Clone<T>(T original, Transform? parent) where T : EngineObject
    {
        var source = original as SceneObject ?? (original as Component)?.Object;
        if (source == null) return (T)new Cloner().Asset(original);
        var copies = new Cloner();
        Join(copies.Tree(source), parent);
        return copies.Of(original);
    }

    /// <summary>Puts a finished tree into a scene, where it comes to life.</summary>
    public static void Join(SceneObject root, Transform? parent)
    {
        if (parent == null) Host.Current.Scenes.Active.Take(root);
        else root.Transform.SetParent(parent, keepWorld: false);
    }

    /// <summary>Copies a tree without putting it into a scene.</summary>
    public SceneObject Tree(SceneObject source)
    {
        var root = CopyStructure(source);
        foreach (var (original, copy) in _copies.ToArray())
        {
            if (original is Component) Members(original, copy);
        }
        return root;
    }

    /// <summary>Returns the copy of an object inside the tree. Anything outside the tree is shared, so it is returned itself.</summary>
    public T Of<T>(T original) where T : class => _copies.TryGetValue(original, out object? copy) ? (T)copy : original;

    /// <summary>Copies the objects and components without their members: those may refer to anything in the tree.</summary>
    SceneObject CopyStructure(SceneObject source)
    {
        var copy = new SceneObject(source.Transform is UiRect ? new UiRect() : new Transform(), source.Name) { Layer = source.Layer };
        copy.Active = source.Active;
        _copies.Add(source, copy);
        _copies.Add(source.Transform, copy.Transform);
        foreach (var component in source.Components)
        {
            if (component is Transform || component.Gone) continue;
            var twin = (Component)Activator.CreateInstance(component.GetType())!;
            copy.AddExisting(twin);
            _copies.Add(component, twin);
        }
        foreach (var child in source.Transform)
        {
            if (!child.Object.Gone) copy.Transform.Adopt(CopyStructure(child.Object).Transform);
        }
        return copy;
    }

    EngineObject Asset(EngineObject original)
    {
        var copy = (EngineObject)Activator.CreateInstance(original.GetType(), nonPublic: true)!;
        copy.Name = original.Name;
        Members(original, copy);
        (copy as DataAsset)?.WhenLoaded();
        return copy;
    }

    void Members(object from, object to)
    {
        (from as IWireHooks)?.OnBeforeSerialize();
        var members = WireType.Of(from.GetType()).Members;
        // Members of the base class first: UiRect overwrites the place that Transform has set.
        for (int i = members.Count - 1; i >= 0; i--)
        {
            var member = members[i];
            object? value = member.Get(from);
            if (member.What == Holds.Signal) CopySignal(member, (SignalBase?)value, to);
            else member.Set(to, member.What == Holds.Value ? value : Copy(value));
        }
        (to as IWireHooks)?.OnAfterDeserialize();
    }

    void CopySignal(WireMember member, SignalBase? from, object to)
    {
        if (from != null && member.Get(to) is SignalBase signal) signal.CopyFixed(from, Of);
    }

    object? Copy(object? value) => value switch
    {
        null or string or Delegate => value,
        EngineObject => Of(value),
        IList list => CopyList(list),
        _ when WireMember.Classify(value.GetType()) == Holds.Record => Record(value),
        _ => value,
    };

    IList CopyList(IList list)
    {
        if (list is Array array)
        {
            var copy = Array.CreateInstance(array.GetType().GetElementType()!, array.Length);
            for (int i = 0; i < copy.Length; i++) copy.SetValue(Copy(array.GetValue(i)), i);
            return copy;
        }
        var made = (IList)Activator.CreateInstance(list.GetType())!;
        foreach (object? entry in list) made.Add(Copy(entry));
        return made;
    }

    object Record(object record)
    {
        object copy = Activator.CreateInstance(record.GetType(), nonPublic: true)!;
        Members(record, copy);
        return copy;
    }
}
