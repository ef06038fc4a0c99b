namespace Engine;

/// <summary>Reads all that content writes, as a game would, and tells everything that is wrong with it.</summary>
public static class Checks
{
    /// <summary>Returns the problems, each with its file and line.</summary>
    public static IReadOnlyList<string> Run(string content)
    {
        using var game = Headless.Start(content);
        var problems = new List<string>();
        Host.Problem = (text, _) => problems.Add(text);
        var templates = Host.Current.Get<Templates>();
        foreach (var (name, file) in templates.Files.Twins)
            problems.Add($"{templates.Files.Shown(file)}(1,1): error: another file is called {name} too");
        (templates.Origins, templates.LocaKeys) = ([], []);
        foreach (string name in templates.Names) Check(templates.Find(name), templates.Origins, problems);
        foreach (var kind in Host.Current.Get<AssetStore>().Kinds) Check(kind, problems);
        CheckTexts(templates, problems);
        return [.. problems.Distinct().Order(StringComparer.Ordinal)];
    }

    /// <summary>Checks whether the objects of a template fit together. Components that implement <see cref="IChecked"/> know how.</summary>
    static void Check(Template? template, Dictionary<SceneObject, Problem> origins, List<string> problems)
    {
        var all = new List<IChecked>();
        template?.Root?.GetAllInChildren(all, inactive: true);
        foreach (var (at, text) in all.SelectMany(static one => one.FindFaults()))
        {
            var written = at.Transform;
            while (written.Parent != null && !origins.ContainsKey(written.Object)) written = written.Parent;
            problems.Add((origins[written.Object] with { Text = text }).ToString());
        }
    }

    /// <summary>Reads all XML files of a kind. Pictures, sounds and the like are only checked when something names them.</summary>
    static void Check(AssetKind kind, List<string> problems)
    {
        foreach (string file in Host.Current.Get<ContentFiles>().All.Keys.Where(file =>
            file.StartsWith($"{kind.Folders[0]}/", StringComparison.Ordinal)))
        {
            if (Path.GetExtension(file) != ".xml" || file == Palette.Stylesheet || !kind.Extensions.Contains(".xml")) continue;
            string address = file[(kind.Folders[0].Length + 1)..^".xml".Length];
            if (Assets.Find(kind.Type, address, out string problem) == null && problem != "") problems.Add(problem);
        }
    }

    /// <summary>Checks that every text exists whose key content uses.</summary>
    static void CheckTexts(Templates templates, List<string> problems)
    {
        HashSet<string> keys = [.. templates.Files.All.Where(file => file.Key.StartsWith("text/en", StringComparison.Ordinal))
            .SelectMany(file => File.ReadLines(file.Value)).Select(line => line.Split(',')[0])];
        foreach (var (key, at) in templates.LocaKeys!.Where(one => !keys.Contains(one.Key)))
            problems.Add((at with { Text = $"there is no text '{key}'.{Suggestion.For(key, keys)}" }).ToString());
    }
}
