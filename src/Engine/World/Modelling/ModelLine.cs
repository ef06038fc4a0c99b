namespace Engine;

/// <summary>A mistake in a model file, told with the file and the line.</summary>
public sealed class ModelException(string message) : Exception(message);

/// <summary>One line of a model file: a word, perhaps a name, and settings, as in "use wheel at=2,0,1 color=red".</summary>
sealed class ModelLine
{
    readonly string _place;
    readonly Dictionary<string, string[]> _settings = [];

    /// <summary>The settings that have been read. Locked, as several threads can build models that share this line.</summary>
    readonly HashSet<string> _asked = [];

    public string Word { get; }
    public string Name { get; } = "";

    ModelLine(string text, string place)
    {
        _place = place;
        string[] tokens = text.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
        Word = tokens[0];
        string key = "";
        foreach (string token in tokens.Skip(1))
        {
            int equals = token.IndexOf('=');
            if (equals > 0)
            {
                key = token[..equals];
                if (!_settings.TryAdd(key, [token[(equals + 1)..]])) throw Error($"'{key}' is set twice");
            }
            else if (key != "") _settings[key] = [.. _settings[key], token];
            else if (Name == "") Name = token;
            else throw Error($"'{token}' should be a setting, like color=red");
        }
    }

    /// <summary>Reads a file. What follows a # is a remark; empty lines mean nothing.</summary>
    public static IEnumerable<ModelLine> ReadFile(string path)
    {
        int number = 0;
        foreach (string line in File.ReadLines(path))
        {
            number++;
            string text = line.Split('#')[0];
            if (!string.IsNullOrWhiteSpace(text)) yield return new(text, $"{Path.GetFileName(path)}:{number}");
        }
    }

    public ModelException Error(string problem) => new($"{_place}: {problem}.");

    /// <summary>Checks a line that has been processed: a setting that was never read is a mistake.</summary>
    public void CheckSettings()
    {
        lock (_asked)
        {
            string? unknown = _settings.Keys.FirstOrDefault(key => !_asked.Contains(key));
            if (unknown != null) throw Error($"'{Word}' has no setting '{unknown}'; it has {string.Join(", ", _asked.Order())}");
        }
    }

    /// <summary>All words of a setting; none when it is missing.</summary>
    public string[] Words(string key)
    {
        lock (_asked) _asked.Add(key);
        return _settings.GetValueOrDefault(key, []);
    }

    public string Text(string key, string otherwise) => Single(key) ?? otherwise;

    public float[] Numbers(string key, params float[] otherwise) => Single(key) is { } text ? Parse(key, text) : otherwise;

    public float Number(string key, float otherwise) => Numbers(key, otherwise)[0];

    public int Count(string key, int otherwise) => (int)Number(key, otherwise);

    /// <summary>Returns two numbers. If only one is written, it counts for both.</summary>
    public Vector2 Pair(string key, float otherwise) => Numbers(key, otherwise) switch
    {
        [var both] => new(both),
        [var x, var y] => new(x, y),
        _ => throw Error($"'{key}' takes one number or two"),
    };

    /// <summary>Returns three numbers. If only one is written, it counts for all axes.</summary>
    public Vector3 Vector(string key, float otherwise) => Numbers(key, otherwise) switch
    {
        [var all] => new(all),
        [var x, var y, var z] => new(x, y, z),
        _ => throw Error($"'{key}' takes three numbers, like {key}=1,2,3"),
    };

    public Vector3 Size() => Words("size").Length > 0 ? Vector("size", 1) : throw Error($"'{Word}' needs size=width,height,depth");

    /// <summary>The outline of a shape: "points=0,0 2,0 1,3".</summary>
    public Vector2[] Points()
    {
        string[] points = Words("points");
        if (points.Length < 2) throw Error($"'{Word}' needs points=x,y x,y …");
        return Array.ConvertAll(points, point => new Vector2(Parse("points", point, 2)));
    }

    /// <summary>Places in space: "smoke=1,9,2 4,9,2".</summary>
    public Vector3[] Places(string key) => Array.ConvertAll(Words(key), place => new Vector3(Parse(key, place, 3)));

    string? Single(string key) => Words(key) switch
    {
        [] => null,
        [var text] => text,
        [_, var more, ..] => throw Error($"'{more}' after {key}=… belongs to nothing"),
    };

    float[] Parse(string key, string text, int count)
    {
        float[] numbers = Parse(key, text);
        return numbers.Length == count ? numbers : throw Error($"'{text}' in {key}=… should be {count} numbers with commas");
    }

    float[] Parse(string key, string text) => Array.ConvertAll(text.Split(','), part =>
        float.TryParse(part, CultureInfo.InvariantCulture, out float number)
            ? number
            : throw Error($"'{part}' in {key}={text} is no number"));
}
