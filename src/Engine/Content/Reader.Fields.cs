using System.Xml.Linq;

namespace Engine;

/// <summary>Attributes and small elements: the fields of components and records.</summary>
sealed partial class Reader
{
    const string StableId = "ReferencableBehaviour.referenceGuid";
    static readonly string[] Common =
    [
        "id", "active", "layer", "ref", "with", "slot", "at", "size", "inset", "pos", "pivot", "rot", "scale",
    ];

    readonly Dictionary<(object Owner, WireMember Member), List<object?>> _lists = new(new ByIdentity());
    readonly List<Action> _endings = [];

    void SetAttribute(Node node, string name, string text, XAttribute at)
    {
        if (node.Exposed.TryGetValue(name, out var inner)) SetInside(node, inner, text, at);
        else if (!Common.Contains(name)) SetField(node, name, text, at);
        else if (name == "ref") SetField(node, StableId, text, at);
        else Try(at, () => SetCommon(node, node.Object, name, text));
    }

    void SetInside(Node node, Exposure inner, string text, XAttribute at)
    {
        if (inner.Adds != null)
        {
            var added = (Component?)Node.Part(inner.Object, inner.Adds)
                ?? Attach(new Node(inner.Object.Name, inner.Object, node), inner.Adds, at);
            inner = inner with { Component = added };
        }
        if (inner.Component == null) Try(at, () => SetCommon(node, inner.Object, inner.Attribute, text));
        else Assign(inner.Component, WireType.Of(inner.Component.GetType()).Find(inner.Attribute)!, text, node, at);
        if (inner.Component == null && _places.TryGetValue(inner.Object, out var place) && inner.Object.Rect is { } rect)
            Try(at, () => place.Apply(rect));
    }

    /// <summary>What every object has.</summary>
    void SetCommon(Node node, SceneObject o, string name, string text)
    {
        switch (name)
        {
            case "id" or "with": break;
            case "active": o.Active = (bool)Values.Read(typeof(bool), text); break;
            case "layer": o.Layer = Layers.Index(text); break;
            case "slot": if ((bool)Values.Read(typeof(bool), text)) _slot = node.Slot; break;
            case "rot": o.Transform.LocalEuler = Values.Words(text).Length == 1 ? new(0, 0, Values.Number(text)) : Three(text); break;
            case "scale": o.Transform.LocalScale = Values.Words(text).Length == 1 ? new(Values.Number(text)) : Three(text); break;
            case "pos" when o.Rect == null: o.Transform.LocalPosition = Three(text); break;
            case var _ when o.Rect == null: throw new FormatException(
                $"'{name}' is for the interface: an object of the world has pos, rot and scale");
            default: _places[o] = _places.GetValueOrDefault(o, new Placement()).With(name, text); break;
        }
    }

    static System.Numerics.Vector3 Three(string text) => (System.Numerics.Vector3)Values.Read(typeof(System.Numerics.Vector3), text);

    void SetField(Node node, string name, string text, XAttribute at)
    {
        int dot = name.LastIndexOf('.');
        if (dot < 0)
        {
            SetOn([.. node.Object.Components], name, text, node, at);
            return;
        }
        var type = ComponentCalled(at.Parent!, name[..dot]);
        if (type == null) return;
        SetOn([(Component?)Node.Part(node.Object, type) ?? Attach(node, type, at)], name[(dot + 1)..], text, node, at);
    }

    /// <summary>The first that has the field takes it.</summary>
    void SetOn(object[] owners, string name, string text, Node node, XAttribute at)
    {
        foreach (object owner in owners)
        {
            if (WireType.Of(owner.GetType()).Find(name) is not { } member) continue;
            Assign(owner, member, text, node, at);
            return;
        }
        if (owners.OfType<IOpenAttributes>().FirstOrDefault() is { } open) Try(at, () => Open(open, name, text));
        else NoField(at, at.Parent!, owners, name);
    }

    static void Open(IOpenAttributes owner, string name, string text)
    {
        if (owner.Take(name, text) is { } problem) throw new FormatException(problem);
    }

    void NoField(System.Xml.IXmlLineInfo at, XElement element, object[] owners, string name)
    {
        var known = owners.SelectMany(owner => WireType.Of(owner.GetType()).Names.Concat(KindsFor(owner).Select(kind => kind.Name)))
            .Concat(Common);
        Problem(at, $"<{element.Name.LocalName}> has no field '{name}'.{Suggestion.For(name, known)}");
    }

    void Assign(object owner, WireMember member, string text, Node node, XObject at)
    {
        _set.Add((owner, member));
        switch (member.What)
        {
            case Holds.Value: Try(at, () => member.Set(owner, Values.Read(member.Type, text))); break;
            case Holds.Reference: _pointers.Add(() => member.Set(owner, Resolve(text, member.Type, node, at))); break;
            case Holds.Signal: _pointers.Add(() => Listen((SignalBase)member.Get(owner)!, text, node, at)); break;
            case Holds.List: AssignList(owner, member, text, node, at); break;
            default: Problem(at, $"'{member.Written}' has several fields: write it as an element"); break;
        }
    }

    void AssignList(object owner, WireMember member, string text, Node node, XObject at)
    {
        _lists.Remove((owner, member));
        var list = ListOf(owner, member);
        foreach (string word in Values.Words(text)) AddEntry(list, member, word, node, at);
    }

    void AddEntry(List<object?> list, WireMember member, string text, Node node, XObject at)
    {
        int index = list.Count;
        list.Add(null);
        if (WireMember.Classify(member.Entry!) == Holds.Reference)
            _pointers.Add(() => list[index] = Resolve(text, member.Entry!, node, at));
        else if (Values.Reads(member.Entry!)) Try(at, () => list[index] = Values.Read(member.Entry!, text));
        else Problem(at, $"the entries of '{member.Written}' have several fields: write each as an element");
    }

    /// <summary>What a file says about a list replaces the list that a used template brought along.</summary>
    List<object?> ListOf(object owner, WireMember member)
    {
        if (_lists.TryGetValue((owner, member), out var list)) return list;
        _lists[(owner, member)] = list = [];
        _set.Add((owner, member));
        _endings.Add(() => member.Set(owner, Typed(_lists[(owner, member)], member)));
        return list;
    }

    static object Typed(List<object?> entries, WireMember member)
    {
        var array = Array.CreateInstance(member.Entry!, entries.Count);
        for (int i = 0; i < entries.Count; i++)
        {
            if (entries[i] != null) array.SetValue(entries[i], i);
        }
        return member.Type.IsArray ? array : Activator.CreateInstance(typeof(List<>).MakeGenericType(member.Entry!), array)!;
    }

    /// <summary>An element that starts with a small letter.</summary>
    void ReadField(Node node, XElement element, object[] owners)
    {
        string name = element.Name.LocalName;
        foreach (object owner in owners)
        {
            if (WireType.Of(owner.GetType()).Find(name) is not { } member || (member.What == Holds.Value && IsRecord(element))) continue;
            ReadMember(node, element, owner, member);
            return;
        }
        foreach (object owner in owners)
        {
            if (ListFor(owner, name) is not var (list, type)) continue;
            ReadRecord(node, element, type, ListOf(owner, list));
            return;
        }
        NoField(element, element.Parent!, owners, name);
    }

    /// <summary>A list whose entries are of several kinds takes an element that is called like one of them.</summary>
    static (WireMember, Type)? ListFor(object owner, string name)
    {
        foreach (var (kind, list, type) in KindsFor(owner))
        {
            if (kind == name) return (list, type);
        }
        return null;
    }

    static IEnumerable<(string Name, WireMember List, Type Type)> KindsFor(object owner) =>
        from member in WireType.Of(owner.GetType()).Members
        let entry = member.Entry
        where entry is { IsAbstract: true, IsInterface: false } && !typeof(EngineObject).IsAssignableFrom(entry)
        from types in ClassNames.Of(entry!)
        let bare = types.Key.EndsWith(entry!.Name, StringComparison.Ordinal) ? types.Key[..^entry!.Name.Length] : types.Key
        select (char.ToLowerInvariant(bare[0]) + bare[1..], member, types.First());

    void ReadMember(Node node, XElement element, object owner, WireMember member)
    {
        var kind = member.Entry ?? member.Type;
        bool record = WireMember.Classify(kind) == Holds.Record || (IsAsset(kind) && IsRecord(element));
        if (member.What == Holds.List && record) ReadRecord(node, element, kind, ListOf(owner, member));
        else if (member.What == Holds.List) AddEntry(ListOf(owner, member), member, element.Value.Trim(), node, element);
        else if (record) ReadRecord(node, element, owner, member);
        else if (typeof(Component).IsAssignableFrom(member.Type) && !element.Nodes().OfType<XText>().Any())
            ReadComponent(node, element, owner, member);
        else Assign(owner, member, element.Value.Trim(), node, element);
    }

    static bool IsRecord(XElement element) => element.HasAttributes || element.HasElements;

    /// <summary>A material, a motion and the like may also be written right where it is used.</summary>
    static bool IsAsset(Type type) => typeof(EngineObject).IsAssignableFrom(type) && !type.IsAbstract
        && !typeof(Component).IsAssignableFrom(type) && type != typeof(SceneObject);

    void ReadComponent(Node node, XElement element, object owner, WireMember member)
    {
        if (member.Type.IsAbstract)
        {
            Problem(element, $"{member.Type.Name} has several kinds: add the one you mean by with=\"…\" and write {member.Written}=\"#.\"");
            return;
        }
        var component = Attach(node, member.Type, element, element.Attribute("from"));
        _set.Add((owner, member));
        member.Set(owner, component);
        ReadInto(node, element, component);
    }

    void ReadRecord(Node node, XElement element, object owner, WireMember member)
    {
        object record = (IsAsset(member.Type) ? null : member.Get(owner)) ?? New(member.Type);
        _set.Add((owner, member));
        member.Set(owner, record);
        if (member.Type.IsValueType) _endings.Add(() => member.Set(owner, record));
        ReadInto(node, element, record);
    }

    void ReadRecord(Node node, XElement element, Type type, List<object?> list)
    {
        object record = New(type);
        list.Add(record);
        ReadInto(node, element, record);
    }

    static object New(Type type) => Activator.CreateInstance(type, nonPublic: true)!;

    void ReadInto(Node node, XElement element, object owner)
    {
        foreach (var attribute in element.Attributes())
        {
            if (attribute.Name.LocalName != "from" || owner is not Component)
                SetOn([owner], attribute.Name.LocalName, attribute.Value, node, attribute);
        }
        foreach (var child in element.Elements()) ReadField(node, child, [owner]);
        if (owner is EngineObject and not Component) _added.Add(new Added(owner, node, element));
        if (owner is IWireHooks hooks) _hooks.Add(hooks);
    }
}
