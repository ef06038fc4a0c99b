using System.Collections.Concurrent;
using System.Text.RegularExpressions;

namespace Engine;

/// <summary>
/// Names something on the screen: an object's name or class, a path of them such as <c>JobListPopup/Close</c>, or a shown
/// text in quotation marks; <c>[2]</c> behind it means the second one.
/// </summary>
sealed partial class Locator
{
    /// <summary>The names of classes. They are cached, since the runtime makes a new text at each call of Type.Name.</summary>
    static readonly ConcurrentDictionary<Type, string> Classes = new();

    readonly string[] _way;
    readonly string? _text;
    readonly int _number;
    readonly bool _forClick;

    /// <param name="written">The name as it is written in the script.</param>
    /// <param name="forClick">
    /// Whether only texts count that answer a click. A sentence may have a button's word in it while the button is still missing.
    /// </param>
    public Locator(string written, bool forClick = false)
    {
        _forClick = forClick;
        var parts = Form().Match(written.Trim().TrimStart('#'));
        if (!parts.Success) throw new FormatException($"'{written}' names nothing: write a name, a path A/B or a \"text\"");
        Written = written.Trim();
        _text = parts.Groups["text"].Success ? parts.Groups["text"].Value : null;
        _way = parts.Groups["way"].Value.Split('/');
        _number = parts.Groups["number"].Success ? int.Parse(parts.Groups["number"].Value, CultureInfo.InvariantCulture) : 0;
    }

    public string Written { get; }

    /// <summary>
    /// Returns the object that is meant: the one with the given number, or else the first that takes a click, or else the first that the
    /// pointer can reach, or else the first that can be seen.
    /// </summary>
    public SceneObject? Find()
    {
        var all = Matches();
        var seen = Seen(all);
        if (_number > 0) return seen.ElementAtOrDefault(_number - 1);
        return seen.Find(Visibility.TakesClick) ?? seen.Find(static o => Visibility.Obstacle(o, out _) == null)
            ?? seen.FirstOrDefault() ?? all.FirstOrDefault();
    }

    /// <summary>Returns why the pointer can't reach one of the visible objects; null if it can reach all.</summary>
    public string? Obstacle()
    {
        foreach (var o in Seen(Matches()))
        {
            if (Visibility.Obstacle(o, out _) is { } obstacle) return $"{o.Path}: {obstacle}.";
        }
        return null;
    }

    public bool Shows => Find() is { } found && Visibility.Of(found) is { Width: > 0, Height: > 0 };

    /// <summary>Returns why there is no object of that name.</summary>
    public string Missing()
    {
        if (_text != null && new Locator(Written).Shows) return $"no text \"{_text}\" answers a click.";
        if (_text != null) return $"no text \"{_text}\" is shown.{Suggestion.For(_text, Screen.Texts().Select(Screen.Plain))}";
        return $"nothing on the screen is called '{Written}'.{Suggestion.For(_way[^1], Screen.Objects().Select(o => o.Name))}";
    }

    /// <summary>
    /// Returns all objects that match, visible or not, in the order of the tree. Texts must be equal; if none
    /// is, they must contain the searched one.
    /// </summary>
    List<SceneObject> Matches()
    {
        if (_text == null) return [.. Screen.Objects().Where(Fits)];
        List<Text> texts = [.. Screen.Texts().Where(text => Screen.Plain(text).Contains(_text, StringComparison.CurrentCultureIgnoreCase)
            && (!_forClick || Visibility.Handler(text.Object) != null))];
        var equal = texts.FindAll(text => Screen.Plain(text).Equals(_text, StringComparison.CurrentCultureIgnoreCase));
        return [.. (equal.Count > 0 ? equal : texts).Select(text => text.Object)];
    }

    static List<SceneObject> Seen(List<SceneObject> all) => all.FindAll(static o => Visibility.Of(o) is { Width: > 0, Height: > 0 });

    bool Fits(SceneObject o)
    {
        int left = _way.Length - 1;
        if (!IsCalled(o, _way[left])) return false;
        for (var at = o.Transform.Parent; at != null && left > 0; at = at.Parent)
        {
            if (IsCalled(at.Object, _way[left - 1])) left--;
        }
        return left == 0;
    }

    static bool IsCalled(SceneObject o, string name)
    {
        if (o.Name == name) return true;
        foreach (var component in o.Components)
        {
            if (Classes.GetOrAdd(component.GetType(), static type => type.Name) == name) return true;
        }
        return false;
    }

    [GeneratedRegex("""^("(?<text>.+)"|(?<way>[^"\[\]]+))(\[(?<number>\d+)\])?$""")]
    private static partial Regex Form();
}
