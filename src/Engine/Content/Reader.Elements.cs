/*
 * Fills fields from child elements. ReadField finds the member or list that takes an element,
 * ReadMember picks the form in which it is written, and ReadInto fills the resulting object from
 * its attributes and then, through ReadField again, from its children. Plain text goes to Assign
 * or AddEntry instead. Structs and lists reach their owner for good only when the actions in
 * _endings run, so those must follow the reading.
 */
using System.Xml.Linq;

namespace Engine;

/// <summary>Fields that are written as elements: records, entries of lists, and components.</summary>
sealed partial class Reader
{
    /// <summary>Reads an element that starts with a small letter: a field of one of the owners.</summary>
    void ReadField(Node node, XElement element, object[] owners)
    {
        string name = element.Name.LocalName;
        foreach (object owner in owners)
        {
            // A plain value cannot hold attributes or children, so such an element passes over it
            // and may still match another owner or a kind of list entry below.
            if (WireType.Of(owner.GetType()).Find(name) is not { } member || (member.What == Holds.Value && IsRecord(element))) continue;
            ReadMember(node, element, owner, member);
            return;
        }
        // Runs only after no owner had a fitting field, so a field's name wins over the name of an
        // entry kind.
        foreach (object owner in owners)
        {
            if (ListFor(owner, name) is not var (list, type)) continue;
            ReadRecord(node, element, type, ListOf(owner, list));
            return;
        }
        NoField(element, element.Parent!, owners, name);
    }

    /// <summary>
    /// Finds the list that takes an element of this name: if the entries of a list are of several kinds, elements are named after the kind.
    /// </summary>
    static (WireMember, Type)? ListFor(object owner, string name)
    {
        foreach (var (kind, list, type) in KindsFor(owner))
        {
            if (kind == name) return (list, type);
        }
        return null;
    }

    /// <summary>
    /// Only abstract classes outside the EngineObject family count as having kinds. The entry
    /// type's name is cut from the end and the first letter made small: with an entry type Shape,
    /// CircleShape is written as circle.
    /// </summary>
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
        // An asset counts as a record only if the element has attributes or children; with bare
        // text it is read like an attribute's value.
        bool record = WireMember.Classify(kind) == Holds.Record || (IsAsset(kind) && IsRecord(element));
        if (member.What == Holds.List && record) ReadRecord(node, element, kind, ListOf(owner, member));
        else if (member.What == Holds.List) AddEntry(ListOf(owner, member), member, element.Value.Trim(), node, element);
        else if (record) ReadRecord(node, element, owner, member);
        else if (typeof(Component).IsAssignableFrom(member.Type) && !element.Nodes().OfType<XText>().Any())
            ReadComponent(node, element, owner, member);
        else Assign(owner, member, element.Value.Trim(), node, element);
    }

    static bool IsRecord(XElement element) => element.HasAttributes || element.HasElements;

    /// <summary>Whether the type is an asset that may also be written right where it is used, such as a material or a motion.</summary>
    static bool IsAsset(Type type) => typeof(EngineObject).IsAssignableFrom(type) && !type.IsAbstract
        && !typeof(Component).IsAssignableFrom(type) && type != typeof(SceneObject);

    void ReadComponent(Node node, XElement element, object owner, WireMember member)
    {
        // An abstract type cannot be created, and the element does not say which kind is meant.
        if (member.Type.IsAbstract)
        {
            Problem(element,
                $"{member.Type.Name} has several kinds: add the one you mean by with=\"…\" and write {member.Written}=\"#.\"");
            return;
        }
        var component = Attach(node, member.Type, element, element.Attribute("from"));
        _set.Add((owner, member));
        member.Set(owner, component);
        ReadInto(node, element, component);
    }

    void ReadRecord(Node node, XElement element, object owner, WireMember member)
    {
        // A record that the member already holds is kept, so fields not written here keep their
        // values. An asset is always created anew, so that the one held before is not changed.
        object record = (IsAsset(member.Type) ? null : member.Get(owner)) ?? New(member.Type);
        _set.Add((owner, member));
        member.Set(owner, record);
        // A struct is boxed here, and the member got a copy of the still unfilled box. Setting it
        // again at the end brings over what ReadInto wrote into the box.
        if (member.Type.IsValueType) _endings.Add(() => member.Set(owner, record));
        ReadInto(node, element, record);
    }

    /// <summary>
    /// The entry joins the list before it is filled, which works for structs too, since the list
    /// holds the same box that ReadInto changes.
    /// </summary>
    void ReadRecord(Node node, XElement element, Type type, List<object?> list)
    {
        object record = New(type);
        list.Add(record);
        ReadInto(node, element, record);
    }

    static object New(Type type) => Activator.CreateInstance(type, nonPublic: true)!;

    void ReadInto(Node node, XElement element, object owner)
    {
        // The from attribute of a component is left out because ReadComponent has already handed
        // it to Attach.
        foreach (var attribute in element.Attributes())
        {
            if (attribute.Name.LocalName != "from" || owner is not Component)
                SetOn([owner], attribute.Name.LocalName, attribute.Value, node, attribute);
        }
        foreach (var child in element.Elements()) ReadField(node, child, [owner]);
        // Added after the children were read, so objects and hooks nested in this one come before
        // it in both lists.
        if (owner is EngineObject and not Component) _added.Add(new Added(owner, node, element));
        if (owner is IWireHooks hooks) _hooks.Add(hooks);
    }
}
