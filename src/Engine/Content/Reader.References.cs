/*
 * Ties a read object tree together after its objects exist. Finish runs the queued pointers and
 * endings, lets WireUp fill the members that are still unset, and then calls the hooks. A written
 * reference goes through Resolve, which walks a "#A/B" path with Find and Step or turns to a
 * template or an asset; an unset one goes to WireByName, which guesses from the member's name and
 * type. Expose and Inner work on the same nodes to note what users of the template may reach.
 * Failed lookups are reported as problems, and reading goes on.
 */
using System.Collections;
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Xml;
using System.Xml.Linq;

namespace Engine;

/// <summary>Resolves references from one object to another, once all objects exist.</summary>
sealed partial class Reader
{
    const BindingFlags Methods = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    /// <summary>
    /// A component or an asset that this file created, and the node from which the objects for its unset fields are searched.
    /// </summary>
    readonly record struct Added(object Owner, Node Node, IXmlLineInfo At, XAttribute? From = null);

    /// <summary>
    /// Attach fills this list while the tree is read. Finish enumerates it with foreach, so nothing
    /// that runs in those loops may attach another component: the enumeration would throw.
    /// </summary>
    readonly List<Added> _added = [];
    readonly List<Action> _pointers = [];
    /// <summary>
    /// WireUp doesn't search by name for a reference listed here, even if its value is null.
    /// </summary>
    readonly HashSet<(object Owner, WireMember Member)> _set = new(new ReferenceComparer());
    readonly List<IWireHooks> _hooks = [];

    /// <summary>
    /// The order matters: pointers come before WireUp, which takes a null reference as unset, and
    /// hooks come after it, so that they see filled fields.
    /// </summary>
    void Finish()
    {
        foreach (var point in _pointers) point();
        for (int i = _endings.Count - 1; i >= 0; i--) _endings[i]();     // inner values first, since a struct is stored as a copy
        foreach (var (owner, node, at, from) in _added)
        {
            // An owner with a From attribute is wired from the node that the attribute names. If
            // Find returns null, the owner isn't wired at all.
            var searches = from == null ? node : Find(from.Value, typeof(SceneObject), node, from);
            if (searches != null) WireUp(owner, owner.GetType().Name, searches, at);
        }
        foreach (var record in _hooks) record.OnAfterDeserialize();
        foreach (var added in _added) (added.Owner as DataAsset)?.WhenLoaded();
        foreach (var added in _added) CheckMotions(added);
    }

    /// <summary>Splits <c>#A/B.member</c> into the path to an object and the member that is meant.</summary>
    static (string Way, string Member) Split(string text)
    {
        // The first dot ends the path: "#A/B.Kind.field" gives "A/B" and "Kind.field". Without a
        // dot the member is empty.
        int dot = text.IndexOf('.');
        return dot < 0 ? (text[1..], "") : (text[1..dot], text[(dot + 1)..]);
    }

    /// <summary>
    /// For "#A/B", A may be any object near the start, and only B, the last name, is searched with
    /// the wanted type, below A. An empty path, as in "#" or "#.Method", means the start itself.
    /// The walk ends at the first name that isn't found, which Step has then reported.
    /// </summary>
    Node? Find(string text, Type type, Node from, IXmlLineInfo at)
    {
        string way = Split(text).Way;
        if (way == "") return from;
        string[] names = way.Split('/');
        Node? node = from;
        for (int i = 0; i < names.Length && node != null; i++)
            node = Step(node, names[i], i == names.Length - 1 ? type : typeof(SceneObject), below: i > 0, at);
        return node;
    }

    Node? Step(Node from, string name, Type type, bool below, IXmlLineInfo at)
    {
        var found = Search(from, name, type, below);
        // The second search ignores the wanted type, so an object that has the name but lacks the
        // part is still found. Resolve can then say what it lacks instead of claiming that there
        // is no such object.
        if (found.Count == 0) found = Search(from, name, typeof(SceneObject), below);
        // Ambiguity is reported, but the first match is still used.
        if (found.Count > 1) Problem(at, $"{found.Count} objects called '{name}' are equally near: write the way to the one you mean");
        if (found.Count == 0) Problem(at, $"no object is called '{name}'.{Suggestion.For(name, NamesAround(from))}");
        return found.FirstOrDefault();
    }

    static List<Node> Search(Node from, string name, Type type, bool below) => below ? from.Below(name, type) : from.Nearest(name, type);

    /// <summary>
    /// Climbs to the root first, so that a suggestion can come from anywhere in the tree.
    /// </summary>
    static IEnumerable<string> NamesAround(Node node)
    {
        while (node.Parent != null) node = node.Parent;
        return NamesIn(node);
    }

    static IEnumerable<string> NamesIn(Node node) => node.Children.SelectMany(NamesIn).Prepend(node.Name);

    /// <summary>
    /// An empty text means null and is no problem. "#Door" names an object in this tree; a plain
    /// "Door" is a template if the type is an interface, a component or SceneObject, and an asset
    /// otherwise.
    /// </summary>
    object? Resolve(string text, Type type, Node from, IXmlLineInfo at)
    {
        if (text == "") return null;
        bool inTree = type.IsInterface || typeof(Component).IsAssignableFrom(type) || type == typeof(SceneObject);
        if (text[0] != '#') return inTree ? Root(text, type, at) : Asset(text, type, at);
        if (Find(text, type, from, at) is not { } node) return null;
        object? part = Node.Part(node.Object, type);
        if (part == null) Problem(at, $"'{node.Name}' has no {type.Name}");
        return part;
    }

    object? Root(string name, Type type, IXmlLineInfo at)
    {
        if (!templates.Has(name)) Problem(at, $"no template is called '{name}'.{Suggestion.For(name, templates.Names)}");
        // The root may belong to a template that is still being built, which is how circular
        // references work. A null adds no report here, since Open reports a file that it can't
        // read.
        if (templates.Find(name)?.Root is not { } root) return null;
        object? part = Node.Part(root, type);
        if (part == null) Problem(at, $"the template '{name}' has no {type.Name}");
        return part;
    }

    object? Asset(string address, Type type, IXmlLineInfo at)
    {
        object? asset = Assets.Find(type, address, out string problem);
        if (asset == null) Problem(at, problem);
        return asset;
    }

    /// <summary>Connects a signal to <c>#Name.Method</c>, on the first component that has such a method.</summary>
    void Listen(SignalBase signal, string text, Node from, IXmlLineInfo at)
    {
        if (text is not ['#', ..] || Split(text).Member is not { Length: > 0 } name)
        {
            Problem(at, $"'{text}' is no method: write #Name.Method");
            return;
        }
        if (Find(text, typeof(SceneObject), from, at) is not { } node) return;
        foreach (var component in node.Object.Components)
        {
            // A method that fits the signal's parameters goes before one without any, but only
            // within one component: a parameterless method on an earlier component wins over a
            // fitting one on a later.
            var method = component.GetType().GetMethod(name, Methods, signal.ParameterTypes)
                ?? component.GetType().GetMethod(name, Methods, []);
            if (method == null) continue;
            signal.AddFixed(component, method);
            return;
        }
        var known = node.Object.Components.SelectMany(component => component.GetType().GetMethods(Methods)).Select(method => method.Name);
        Problem(at, $"'{node.Name}' has no method '{name}' that fits.{Suggestion.For(name, known)}");
    }

    /// <summary>
    /// Fills fields that content left unset, in records too: references get the object that is named like the field, lists and texts become
    /// empty.
    /// </summary>
    void WireUp(object owner, string called, Node from, IXmlLineInfo at)
    {
        foreach (var member in WireType.Of(owner.GetType()).Members)
        {
            object? value = member.Get(owner);
            // A reference that already has a value is left as it is.
            if (member.What == Holds.Reference && value == null && !_set.Contains((owner, member)))
                WireByName(owner, member, called, from, at);
            else if (member.What == Holds.Record) WireRecord(owner, member, value, from, at);
            else if (member.What == Holds.List && value == null && !member.Optional) member.Set(owner, Typed([], member));
            else if (value is IList list && WireMember.Classify(member.Entry!) == Holds.Record)
                WireEntries(list, $"{called}.{member.Name}", from, at);
            else if (member.Type == typeof(string) && value == null && !member.Optional) member.Set(owner, "");
        }
    }

    void WireRecord(object owner, WireMember member, object? value, Node from, IXmlLineInfo at)
    {
        // An abstract type can't be created, so such a record stays null, like an optional one.
        if (value == null && (member.Optional || member.Type.IsAbstract)) return;
        value ??= New(member.Type);
        WireUp(value, $"{owner.GetType().Name}.{member.Name}", from, at);
        // A struct was filled as a boxed copy, so it must be stored again.
        member.Set(owner, value);
    }

    void WireEntries(IList list, string called, Node from, IXmlLineInfo at)
    {
        for (int i = 0; i < list.Count; i++)
        {
            // Entries must not be null, since WireUp asks each for its type.
            object entry = list[i]!;
            WireUp(entry, called, from, at);
            list[i] = entry;                                             // a struct was changed as a boxed copy
        }
    }

    void WireByName(object owner, WireMember member, string called, Node from, IXmlLineInfo at)
    {
        // A member EnemyPrefab of type Enemy gets the root of the template "Enemy". Without such a
        // template the steps below are tried.
        if (member.Name.EndsWith("Prefab", StringComparison.Ordinal) && templates.Has(member.Type.Name))
        {
            member.Set(owner, Root(member.Type.Name, member.Type, at));
            return;
        }
        // An asset named like its own type serves as the default for members of that type.
        if (typeof(DataAsset).IsAssignableFrom(member.Type) && Assets.Exists(member.Type, member.Type.Name))
        {
            member.Set(owner, Asset(member.Type.Name, member.Type, at));
            return;
        }
        var found = from.Nearest(member.Wanted, member.Type);
        if (found.Count > 0) member.Set(owner, Node.Part(found[0].Object, member.Type));
        if (found.Count > 1)
            Problem(
                at, $"{called}.{member.Name} may be any of {found.Count} objects called '{member.Wanted}': write {member.Written}=\"#…\"");
        if (found.Count == 0 && !member.Optional)
            Problem(at, $"{called}.{member.Name} is not set and no {member.Type.Name} is called '{member.Wanted}'");
    }

    /// <summary>Reads a name that a template exposes to its users: that of an object, or an attribute that sets something inside.</summary>
    void Expose(XElement expose, Node root, Template template)
    {
        foreach (var attribute in expose.Attributes())
        {
            string name = attribute.Name.LocalName;
            if (Find(attribute.Value, typeof(SceneObject), root, attribute) is not { } node) continue;
            // The case of the first letter decides: an upper one exposes the object itself, a
            // lower one a field or attribute of it.
            if (char.IsUpper(name[0])) template.Objects[name] = node.Object;
            else if (Inner(node, Split(attribute.Value).Member) is { } inner) template.Attributes[name] = inner;
            else Problem(attribute, $"'{node.Name}' has no field '{Split(attribute.Value).Member}'");
        }
    }

    /// <summary>
    /// Returns what an attribute of a node sets. If the node is a used template, this may be an object further inside it.
    /// </summary>
    static Exposure? Inner(Node node, string attribute)
    {
        // Taking over the deeper exposure makes a chain of nested templates lead straight to the
        // innermost object.
        if (node.Exposed.TryGetValue(attribute, out var deeper)) return deeper;
        if (Common.Contains(attribute)) return new Exposure(node.Object, null, attribute);
        // "Mover.speed" gives the kind "Mover" and the field "speed". Without a dot, LastIndexOf
        // returns -1, so the field is the whole text and the kind is empty, which matches any
        // component.
        string field = attribute[(attribute.LastIndexOf('.') + 1)..], kind = attribute[..Math.Max(0, attribute.LastIndexOf('.'))];
        var owner = node.Object.Components.FirstOrDefault(component =>
            (kind == "" || component.GetType().Name == kind) && WireType.Of(component.GetType()).Find(field) != null);
        if (owner != null) return new Exposure(node.Object, owner, field);
        // A named class that the object doesn't have is accepted if it has the field; the exposure
        // then carries the class in place of a component.
        var other = kind == "" ? null : ClassNames.Find(typeof(Component), kind, out _);
        return other == null || WireType.Of(other).Find(field) == null ? null : new Exposure(node.Object, null, field, other);
    }

    /// <summary>Compares owners by reference: two equal records are still two owners.</summary>
    sealed class ReferenceComparer : IEqualityComparer<(object Owner, WireMember Member)>
    {
        public bool Equals((object Owner, WireMember Member) a, (object Owner, WireMember Member) b) =>
            a.Owner == b.Owner && a.Member == b.Member;
        /// <summary>
        /// The identity hash doesn't change while an owner's fields are filled. A record's own hash
        /// would, and its entry could no longer be found.
        /// </summary>
        public int GetHashCode((object Owner, WireMember Member) of) =>
            HashCode.Combine(RuntimeHelpers.GetHashCode(of.Owner), of.Member);
    }
}
