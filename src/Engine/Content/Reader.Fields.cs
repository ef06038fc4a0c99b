/*
 * Sets fields and common properties from attribute text. SetAttribute sorts names into those a
 * template exposes, those common to objects, and fields of components; the last end in Assign,
 * which also serves elements. Values are set at once, while references and signals wait in
 * _pointers and finished lists in _endings. The pointers must run before the endings, because they
 * fill list entries that the endings then copy to the owner.
 */
using System.Xml;
using System.Xml.Linq;

namespace Engine;

/// <summary>Fields of components and records that are written as attributes.</summary>
sealed partial class Reader
{
    /// <summary>
    /// The short attribute ref stands for this field. Its dotted form makes SetField attach the
    /// component if the object lacks it.
    /// </summary>
    const string StableId = "ReferencableBehaviour.referenceGuid";
    static readonly string[] Common =
    [
        "id", "active", "layer", "ref", "with", "slot", "at", "size", "inset", "pos", "pivot", "rot", "scale",
    ];

    /// <summary>
    /// Holds each list while it is being written, so that repeated elements for one member add to
    /// the same list.
    /// </summary>
    readonly Dictionary<(object Owner, WireMember Member), List<object?>> _lists = new(new ReferenceComparer());
    readonly List<Action> _endings = [];

    void SetAttribute(Node node, string name, string text, XAttribute at)
    {
        // Exposed names are tried first, so a template can pass on a name such as size to an inner
        // object instead of the outer one.
        if (node.Exposed.TryGetValue(name, out var inner)) SetInside(node, inner, text, at);
        else if (!Common.Contains(name)) SetField(node, name, text, at);
        else if (name == "ref") SetField(node, StableId, text, at);
        else Try(at, () => SetCommon(node, node.Object, name, text));
    }

    void SetInside(Node node, Exposure inner, string text, XAttribute at)
    {
        if (inner.Adds != null)
        {
            // An existing component is used before one is attached, so several attributes can
            // share it. The temporary node makes Attach work on the inner object while keeping
            // this node as its parent.
            var added = (Component?)Node.Part(inner.Object, inner.Adds)
                ?? Attach(new Node(inner.Object.Name, inner.Object, node), inner.Adds, at);
            inner = inner with { Component = added };
        }
        if (inner.Component == null) Try(at, () => SetCommon(node, inner.Object, inner.Attribute, text));
        else Assign(inner.Component, WireType.Of(inner.Component.GetType()).Find(inner.Attribute)!, text, node, at);
        // Applies the whole kept placement again, so parts that this attribute does not name stay
        // as the template wrote them.
        if (inner.Component == null && _places.TryGetValue(inner.Object, out var place) && inner.Object.Rect is { } rect)
            Try(at, () => place.Apply(rect));
    }

    /// <summary>Sets an attribute that every object has.</summary>
    void SetCommon(Node node, SceneObject o, string name, string text)
    {
        switch (name)
        {
            case "id" or "with": break;
            case "active": o.Active = (bool)Values.Read(typeof(bool), text); break;
            case "layer": o.Layer = Layers.Index(text); break;
            case "slot": if ((bool)Values.Read(typeof(bool), text)) _slot = node.Slot; break;
            // A single number turns around the z axis: 90 becomes (0, 0, 90).
            case "rot": o.Transform.LocalEuler = Values.Words(text).Length == 1 ? new(0, 0, Values.Number(text)) : Three(text); break;
            case "scale":
                var scale = Values.Words(text).Length == 1 ? new(Values.Number(text)) : Three(text);
                if (o.Rect == null) o.Transform.LocalScale = scale;
                else o.Rect.SetRestingScale(scale);
                break;
            case "pos" when o.Rect == null: o.Transform.LocalPosition = Three(text); break;
            // The order of cases matters: pos of a world object is taken above, so here only
            // attributes that need a rectangle are refused. With a rectangle, the default case
            // just keeps the text in _places.
            case var _ when o.Rect == null: throw new FormatException(
                $"'{name}' is for the interface: an object of the world has pos, rot and scale");
            default: _places[o] = _places.GetValueOrDefault(o, new Placement()).With(name, text); break;
        }
    }

    static Vector3 Three(string text) => (Vector3)Values.Read(typeof(Vector3), text);

    void SetField(Node node, string name, string text, XAttribute at)
    {
        // Splits at the last dot, so the component's name may contain dots itself: A.b.c is field
        // c of A.b.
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

    /// <summary>Sets the field on the first of the owners that has it.</summary>
    void SetOn(object[] owners, string name, string text, Node node, XAttribute at)
    {
        foreach (object owner in owners)
        {
            if (WireType.Of(owner.GetType()).Find(name) is not { } member) continue;
            Assign(owner, member, text, node, at);
            return;
        }
        // Open attributes are the last resort: a declared field on one of the owners always goes
        // first.
        if (owners.OfType<IOpenAttributes>().FirstOrDefault() is { } open) Try(at, () => Open(open, name, text));
        else NoField(at, at.Parent!, owners, name);
    }

    static void Open(IOpenAttributes owner, string name, string text)
    {
        if (owner.Take(name, text) is { } problem) throw new FormatException(problem);
    }

    void NoField(IXmlLineInfo at, XElement element, object[] owners, string name)
    {
        var known = owners.SelectMany(owner => WireType.Of(owner.GetType()).Names.Concat(KindsFor(owner).Select(kind => kind.Name)))
            .Concat(Common);
        Problem(at, $"<{element.Name.LocalName}> has no field '{name}'.{Suggestion.For(name, known)}");
    }

    void Assign(object owner, WireMember member, string text, Node node, XObject at)
    {
        _set.Add((owner, member));
        if (templates.LocaKeys != null && member.IsLocaKey)
            templates.LocaKeys.AddRange(Values.Words(text).Select(key => (key, At(at, ""))));
        switch (member.What)
        {
            case Holds.Value: Try(at, () => member.Set(owner, Values.Read(member.Type, text))); break;
            // Queued, not resolved here, so that the text can name an object that is read later.
            case Holds.Reference: _pointers.Add(() => member.Set(owner, Resolve(text, member.Type, node, at))); break;
            case Holds.Signal: _pointers.Add(() => Listen((SignalBase)member.Get(owner)!, text, node, at)); break;
            case Holds.List: AssignList(owner, member, text, node, at); break;
            default: Problem(at, $"'{member.Written}' has several fields: write it as an element"); break;
        }
    }

    void AssignList(object owner, WireMember member, string text, Node node, XObject at)
    {
        // An attribute states the whole list, so entries gathered before are dropped and ListOf
        // starts an empty one.
        _lists.Remove((owner, member));
        var list = ListOf(owner, member);
        foreach (string word in Values.Words(text)) AddEntry(list, member, word, node, at);
    }

    void AddEntry(List<object?> list, WireMember member, string text, Node node, XObject at)
    {
        // The null reserves the position, so entries keep their written order although references
        // are filled in later. An entry that cannot be read stays null.
        int index = list.Count;
        list.Add(null);
        if (WireMember.Classify(member.Entry!) == Holds.Reference)
            _pointers.Add(() => list[index] = Resolve(text, member.Entry!, node, at));
        else if (Values.Reads(member.Entry!)) Try(at, () => list[index] = Values.Read(member.Entry!, text));
        else Problem(at, $"the entries of '{member.Written}' have several fields: write each as an element");
    }

    /// <summary>Returns the new entries of a list. They replace those that the list got from a used template.</summary>
    List<object?> ListOf(object owner, WireMember member)
    {
        if (_lists.TryGetValue((owner, member), out var list)) return list;
        _lists[(owner, member)] = list = [];
        _set.Add((owner, member));
        // Looks the list up again when it runs, because AssignList may have put a new one in its
        // place by then.
        _endings.Add(() => member.Set(owner, Typed(_lists[(owner, member)], member)));
        return list;
    }

    static object Typed(List<object?> entries, WireMember member)
    {
        var array = Array.CreateInstance(member.Entry!, entries.Count);
        for (int i = 0; i < entries.Count; i++)
        {
            // Entries left null keep the array's default, such as 0 for an int.
            if (entries[i] != null) array.SetValue(entries[i], i);
        }
        // The variable has the type Array, so it is passed as one constructor argument and not
        // spread out as several.
        return member.Type.IsArray ? array : Activator.CreateInstance(typeof(List<>).MakeGenericType(member.Entry!), array)!;
    }
}
