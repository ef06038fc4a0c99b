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
    /// Reports a part that is missing in all templates that are being read now. They are used without it, but a scene isn't.
    /// </summary>
    public void ReportMissing(Problem problem)
    {
        Report(problem);
        foreach (string name in _open) _lacks.TryAdd(name, problem);
    }

    /// <summary>Why a part of a template is missing, however deep inside; null when it has them all.</summary>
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
            _known.Remove(name);                                         // half a template is worse than none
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
        mesh.Prepare();                                                  // a worker makes its triangles before the first copy is shown
        return _known[name] = new Template(name) { Root = root };
    }

    /// <summary>The next use reads the file anew.</summary>
    public void Forget(string name)
    {
        _known.Remove(name);
        _lacks.Remove(name);
    }

    /// <summary>The root element of a file, or null after a message that says why there is none.</summary>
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
