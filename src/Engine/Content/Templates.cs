using System.Xml;
using System.Xml.Linq;

namespace Engine;

/// <summary>The templates of a game, each read once, when it is first needed.</summary>
sealed class Templates
{
    readonly Dictionary<string, Template?> _known = [];
    readonly HashSet<string> _open = [];
    readonly HashSet<Problem> _told = [];
    readonly Dictionary<string, Problem> _lacks = [];

    public ContentFiles Files { get; } = Host.Current.Get<ContentFiles>();

    /// <summary>
    /// Reports each problem once. The content check collects them; a running game logs them and shows the rest of the template.
    /// </summary>
    public void Report(Problem problem)
    {
        if (_told.Add(problem)) Host.Problem(problem.ToString(), null);
    }

    /// <summary>
    /// Reports a missing part, and notes it for all templates that are being read now. They are used without
    /// the part, but a scene that lacks one isn't opened.
    /// </summary>
    public void ReportMissing(Problem problem)
    {
        Report(problem);
        foreach (string name in _open) _lacks.TryAdd(name, problem);
    }

    /// <summary>Returns why a part of a template is missing, however deep inside; null if all parts are there.</summary>
    public Problem? FindMissing(string name) => _lacks.TryGetValue(name, out var problem) ? problem : null;

    /// <summary>Where each object was written. Only the content check sets it, and needs it.</summary>
    public Dictionary<SceneObject, Problem>? Origins { get; set; }

    /// <summary>The keys of texts that content uses, and where. Only the content check sets the list.</summary>
    public List<(string Key, Problem At)>? LocaKeys { get; set; }

    public IEnumerable<string> Names => Files.Templates.Keys;

    public bool Has(string name) => Files.Templates.ContainsKey(name);

    /// <summary>Whether a template is being built: then it can't be used inside itself, but others may already refer to it.</summary>
    public bool IsOpen(string name) => _open.Contains(name);

    public Template? Find(string name)
    {
        if (FindMissing(name) is { } lack) ReportMissing(lack);          // the template that uses this one lacks the part, too
        if (_known.TryGetValue(name, out var known)) return known;
        if (!Files.Templates.TryGetValue(name, out string? file)) return null;
        WireType.PreloadInBackground();
        var template = new Template(name);
        _known[name] = template;
        _open.Add(name);
        try
        {
            if (Open(file) is { } root) new Reader(this, file).ReadTemplate(root, template, () => _open.Remove(name));
        }
        catch
        {
            _known.Remove(name);                                         // the next use must not get an unfinished template
            throw;
        }
        finally
        {
            _open.Remove(name);
        }
        return template.Root != null ? template : _known[name] = null;
    }

    /// <summary>
    /// Returns a copy of a template that shows another model in place of its first one; null when there is no such model.
    /// </summary>
    public Template? WithModel(string template, string model)
    {
        if (template == "" || !Assets.Exists<Mesh>(model) || Find(template)?.Root is not { } plain) return null;
        string name = $"{template} {model}";
        if (_known.TryGetValue(name, out var known)) return known;
        var root = new Cloner().Tree(plain);
        root.Name = model;
        var mesh = root.GetInChildren<Model>(inactive: true)!.Mesh = Assets.Load<Mesh>(model);
        mesh.Prepare();                                                  // builds the triangles on a worker thread, ahead of the first copy
        return _known[name] = new Template(name) { Root = root };
    }

    /// <summary>Makes the next use of a template read its file again.</summary>
    public void Forget(string name)
    {
        _known.Remove(name);
        _lacks.Remove(name);
    }

    /// <summary>Returns the root element of a file. If the file can't be read, the reason is reported, and the result is null.</summary>
    public XElement? Open(string file)
    {
        try
        {
            using var text = File.OpenRead(Files.Find(file)!);
            return XDocument.Load(text, LoadOptions.SetLineInfo).Root;
        }
        catch (XmlException broken)
        {
            ReportMissing(new Problem(Files.Shown(file), broken.LineNumber, broken.LinePosition, broken.Message));
        }
        catch (Exception broken) when (broken is IOException or UnauthorizedAccessException)
        {
            ReportMissing(new Problem(Files.Shown(file), 1, 1, broken.Message));
        }
        return null;
    }
}
