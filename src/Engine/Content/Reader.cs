/*
 * Walks the XML of one content file and builds the matching objects, with a parallel tree of nodes
 * that holds the names by which they can be found. ReadTemplate and ReadAsset are the entrances,
 * and both end in Finish. For an object element, Use copies another template or NewObject makes a
 * new object; Fill then adds components, attributes and children, and comes back to ReadObject
 * through ReadChild. Components queue up in _added and placements in _places until the end, so a
 * reader serves one file only.
 */
using System.Xml;
using System.Xml.Linq;

namespace Engine;

/// <summary>
/// Turns one content file into objects. First it creates the objects, then it resolves the references between them, and last it fills
/// fields that were left unset with the objects named like them.
/// </summary>
sealed partial class Reader(Templates templates, string file)
{
    /// <summary>
    /// Use adds the placements of copied templates under the copies. Fill applies them, and
    /// ReadTemplate passes them on for whoever copies this template in turn.
    /// </summary>
    readonly Dictionary<SceneObject, Placement> _places = [];
    readonly bool _ui = file.StartsWith("ui/", StringComparison.Ordinal);
    SceneObject? _slot;

    public void ReadTemplate(XElement element, Template template, Action built)
    {
        string kind = element.Name.LocalName;
        // At the root a component class goes before a template of the same name, and a template
        // that is still open is no origin, so a file can't derive from itself.
        var origin = templates.IsOpen(kind) || ClassNames.Find(typeof(Component), kind, out _) != null ? null : templates.Find(kind);
        var root = origin != null
            ? Derive(element, origin, template)
            : NewObject(element, kind is "Object" or "Scene" ? null : ComponentCalled(element, kind), parent: null);
        if (element.Attribute("id") == null) root.Object.Name = template.Name;      // copies that code makes of the template keep this name
        // Must come before Fill, which may read other templates that refer back to this one.
        template.Root = root.Object;
        Fill(root, element);
        template.Slot = _slot;
        // Takes the name off the open ones. The tree is complete now, so templates that are first
        // read during Finish can place copies of this one.
        built();
        foreach (var expose in element.Elements("expose")) Expose(expose, root, template);
        Finish();
        foreach (var (o, place) in _places) template.Places[o] = place;
    }

    /// <summary>Reads a file that holds the fields of one record: settings, a material and the like.</summary>
    public void ReadAsset(XElement element, EngineObject asset)
    {
        // An asset stands in no tree, so an empty node serves as the start for its references.
        var nowhere = new Node("", new SceneObject(new Transform(), ""), null);
        ReadInto(nowhere, element, asset);
        Finish();
    }

    void ReadObject(XElement element, Node parent)
    {
        string kind = element.Name.LocalName;
        // Inside its own file, an open template's name is still allowed if a component class has
        // it too; the class is meant then.
        if (templates.IsOpen(kind) && ClassNames.Find(typeof(Component), kind, out _) == null)
        {
            Problem(element, $"<{kind}> would stand inside itself");
            return;
        }
        // Unlike at the root, a template goes before a component class of the same name here.
        var used = templates.IsOpen(kind) ? null : templates.Find(kind);
        var node = used != null
            ? Use(element, used, parent)
            : NewObject(element, kind == "Object" ? null : ComponentCalled(element, kind), parent);
        Fill(node, element);
    }

    Node NewObject(XElement element, Type? component, Node? parent)
    {
        // The transform is fixed when the object is created, so the choice can't wait until the
        // component is attached.
        bool flat = _ui || parent?.Slot.Rect != null || component?.IsDefined(typeof(OnRectAttribute), inherit: true) == true;
        var o = new SceneObject(flat ? new UiRect() : new Transform(), NameOf(element));
        var node = Below(parent, element, o);
        Remember(o, element);
        if (component != null) Attach(node, component, element);
        return node;
    }

    /// <summary>Creates the root from another template. The new template exposes what that one does, and keeps its slot.</summary>
    Node Derive(XElement element, Template origin, Template template)
    {
        var root = Use(element, origin, parent: null);
        _slot = root.Slot;
        // The children are just the names that Use took from the origin, because Fill hasn't run
        // yet. Later, this loop would expose the file's own children as well.
        foreach (var inner in root.Children) template.Objects[inner.Name] = inner.Object;
        foreach (var (name, inner) in root.Exposed) template.Attributes[name] = inner;
        return root;
    }

    /// <summary>Creates a copy of a template, as a node with the names that the template exposes.</summary>
    Node Use(XElement element, Template used, Node? parent)
    {
        // A single cloner must serve the whole method, as it knows which copy belongs to which
        // original. Root is set here: callers pass no open template, and Find returns null for a
        // closed one without a root.
        var copies = new Cloner();
        var o = copies.Tree(used.Root!);
        o.Name = NameOf(element);
        foreach (var (original, place) in used.Places) _places[copies.Of(original)] = place;
        var node = Below(parent, element, o);
        Remember(o, element);
        node.Slot = copies.Of(used.Slot ?? used.Root!);
        foreach (var (name, inner) in used.Objects) node.Add(name, copies.Of(inner));
        foreach (var (name, inner) in used.Attributes)
            node.Exposed[name] = inner with
            {
                Object = copies.Of(inner.Object), Component = inner.Component == null ? null : copies.Of(inner.Component),
            };
        return node;
    }

    /// <summary>
    /// Without Origins, the ?. skips the arguments too, so no Problem is created.
    /// </summary>
    void Remember(SceneObject o, IXmlLineInfo at) =>
        templates.Origins?.Add(o, At(at, ""));

    static Node Below(Node? parent, XElement element, SceneObject o)
    {
        if (parent == null) return new Node(NameOf(element), o, null);
        // The object goes below the parent's slot, which may lie deep inside a copied template,
        // while its name goes directly below the parent's node.
        parent.Slot.Transform.Adopt(o.Transform);
        return parent.Add(NameOf(element), o);
    }

    static string NameOf(XElement element) => element.Attribute("id")?.Value ?? element.Name.LocalName;

    /// <summary>
    /// Components come first, since attributes and child elements set their fields. The placement
    /// comes last and works on the finished rect.
    /// </summary>
    void Fill(Node node, XElement element)
    {
        foreach (string name in Values.Words(element.Attribute("with")?.Value ?? ""))
        {
            if (ComponentCalled(element, name) is { } type) Attach(node, type, element);
        }
        // On an edit element, "of" is the path that Edit has already followed, not something to
        // set.
        foreach (var attribute in element.Attributes().Where(one => one.Name != "of" || element.Name != "edit"))
            SetAttribute(node, attribute.Name.LocalName, attribute.Value, attribute);
        foreach (var child in element.Elements()) ReadChild(node, child);
        if (_places.TryGetValue(node.Object, out var place) && node.Object.Rect is { } rect) Try(element, () => place.Apply(rect));
    }

    void ReadChild(Node node, XElement child)
    {
        string name = child.Name.LocalName;
        // Only the position is checked here. ReadTemplate reads the expose elements once the whole
        // tree is filled.
        if (name == "expose") Check(node.Parent == null, child, "only the root of a file exposes");
        else if (name == "edit") Edit(node, child);
        else if (char.IsUpper(name[0])) ReadObject(child, node);
        else ReadField(node, child, [.. node.Object.Components]);
    }

    /// <summary>
    /// Reads an edit element, which changes an object that the used template doesn't expose. That object gets no name in this file, but
    /// what the file puts into it has one.
    /// </summary>
    void Edit(Node node, XElement element)
    {
        string way = element.Attribute("of")?.Value ?? "";
        // A node that already exists for the object is used again, so names that were put below it
        // earlier stay in one place.
        if (Inside(node.Object, way) is not { } hidden) Problem(element, $"{node.Name} has no '{way}' inside");
        else Fill(node.Children.Find(known => known.Object == hidden) ?? node.Add("", hidden), element);
    }

    /// <summary>
    /// Each name is searched level by level below the last find, so the nearest object wins, and on
    /// one level the first. For "A/B", B may lie at any depth below A. Returns null as soon as a
    /// name isn't found.
    /// </summary>
    static SceneObject? Inside(SceneObject from, string way)
    {
        foreach (string name in way.Split('/'))
        {
            var level = new List<SceneObject> { from };
            SceneObject? next = null;
            while (next == null && level.Count > 0)
            {
                level = [.. level.SelectMany(o => ChildrenOf(o))];
                next = level.Find(o => o.Name == name);
            }
            if (next == null) return null;
            from = next;
        }
        return from;
    }

    static IEnumerable<SceneObject> ChildrenOf(SceneObject o)
    {
        for (int i = 0; i < o.Transform.Count; i++) yield return o.Transform[i].Object;
    }

    /// <summary>
    /// The type needs a parameterless constructor. The component's unset fields stay as they are
    /// until Finish wires what is queued here.
    /// </summary>
    Component Attach(Node node, Type type, XObject at, XAttribute? from = null)
    {
        var component = (Component)Activator.CreateInstance(type)!;
        node.Object.AddExisting(component);
        _added.Add(new Added(component, node, at, from));
        return component;
    }

    Type? ComponentCalled(XElement element, string name)
    {
        var type = ClassNames.Find(typeof(Component), name, out string problem);
        // An empty problem means that the search gave no reason of its own; any other text is
        // reported unchanged.
        if (type == null && problem == "")
            problem = $"no template and no component is called <{name}>."
                + Suggestion.For(name, ClassNames.All(typeof(Component)).Concat(templates.Names));
        // Reported as missing, not just as a problem, so that every template open now is marked as
        // incomplete. The caller goes on without the component.
        if (type == null) templates.ReportMissing(At(element, problem));
        return type;
    }

    void Problem(IXmlLineInfo at, string text) => templates.Report(At(at, text));

    Problem At(IXmlLineInfo at, string text) => new(templates.Files.Shown(file), at.LineNumber, at.LinePosition, text);

    void Check(bool right, IXmlLineInfo at, string text)
    {
        if (!right) Problem(at, text);
    }

    /// <summary>
    /// Turns only a FormatException into a problem, after which reading continues. Other exceptions
    /// pass through to the caller.
    /// </summary>
    void Try(IXmlLineInfo at, Action read)
    {
        try
        {
            read();
        }
        catch (FormatException wrong)
        {
            Problem(at, wrong.Message);
        }
    }
}
