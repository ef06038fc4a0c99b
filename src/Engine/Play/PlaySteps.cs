using System.Globalization;
using System.Numerics;

namespace Engine;

/// <summary>The steps that play scripts are made of; each may take some frames.</summary>
sealed class PlaySteps
{
    const float Patience = 3, LongPatience = 30;
    const int DragFrames = 15;

    readonly ScriptedHand _hand;
    readonly Dictionary<string, Func<string, IEnumerator<Wait>>> _verbs;

    public PlaySteps(ScriptedHand hand)
    {
        _hand = hand;
        _verbs = new()
        {
            ["until"] = Until, ["gone"] = UntilGone, ["see"] = text => Until($"\"{text.Trim('"')}\" {Patience}"),
            ["tap"] = Tap, ["drag"] = Drag, ["scroll"] = Scroll, ["type"] = Type, ["key"] = Press,
            ["wait"] = WaitFor, ["clock"] = MoveClock, ["shot"] = Shot, ["tree"] = Tree,
            ["away"] = _ => Attend(false), ["back"] = _ => Attend(true), ["sleep"] = Sleep,
            ["monkey"] = seconds => new Monkey(_hand).Play(Values.Number(seconds)),
        };
    }

    /// <summary>Moves the clock of the server.</summary>
    public Func<TimeSpan, Task>? Clockwork { get; set; }

    public void Teach(string verb, Action<string> step) => _verbs[verb] = text => Once(() => step(text));

    public IEnumerator<Wait> Take(string step)
    {
        string verb = step.Split(' ')[0];
        if (!_verbs.TryGetValue(verb, out var steps)) throw new FormatException($"there is no such step.{Suggestion.For(verb, _verbs.Keys)}");
        for (var frames = steps(step[verb.Length..].Trim()); frames.MoveNext();) yield return frames.Current;
    }

    /// <summary>Where the finger goes, as soon as it reaches the object.</summary>
    IEnumerator<Wait> Reach(Locator locator)
    {
        for (var end = new Deadline(Patience); ; )
        {
            var found = locator.Find();
            string? problem = found == null ? locator.Missing() : Sight.Obstacle(found, out var point) is { } obstacle ? $"{found.Path}: {obstacle}." : Go(point);
            if (problem == null) break;
            if (end.Passed) throw new InvalidOperationException(problem);
            yield return Wait.Frame;
        }
        yield return Wait.Frame;
    }

    string? Go(Vector2 point)
    {
        _hand.At = point;
        return null;
    }

    IEnumerator<Wait> Tap(string locator)
    {
        for (var way = Reach(new(locator)); way.MoveNext();) yield return way.Current;
        _hand.Down = true;
        yield return Wait.Frame;
        yield return Wait.Frame;
        _hand.Down = false;
        yield return Wait.Frame;
        yield return Wait.Frame;
    }

    IEnumerator<Wait> Drag(string text)
    {
        var (locator, numbers) = Split(text, 2);
        for (var way = Reach(locator); way.MoveNext();) yield return way.Current;
        var (from, by) = (_hand.At, new Vector2(numbers[0], numbers[1]));
        _hand.Down = true;
        yield return Wait.Frame;
        for (int i = 1; i <= DragFrames; i++)
        {
            _hand.At = from + by * i / DragFrames;
            yield return Wait.Frame;
        }
        for (int i = 0; i < DragFrames; i++) yield return Wait.Frame;    // a rest before letting go: nothing is thrown
        _hand.Down = false;
        yield return Wait.Frame;
        yield return Wait.Frame;
    }

    IEnumerator<Wait> Scroll(string text)
    {
        var (locator, numbers) = Split(text, 1);
        for (var way = Reach(locator); way.MoveNext();) yield return way.Current;
        for (int i = 0; i < MathF.Abs(numbers[0]); i++)
        {
            _hand.Wheel = new(0, -MathF.Sign(numbers[0]));
            yield return Wait.Frame;
        }
        yield return Wait.Frame;
    }

    IEnumerator<Wait> Type(string text)
    {
        foreach (var letter in text.EnumerateRunes())
        {
            _hand.Text = letter.ToString();
            yield return Wait.Frame;
        }
        yield return Wait.Frame;
    }

    /// <summary><c>key Control+A</c>: the last one is pressed while the others are held.</summary>
    IEnumerator<Wait> Press(string names)
    {
        foreach (string name in names.Split('+')) _hand.Keys.Add((Key)Values.Read(typeof(Key), name));
        yield return Wait.Frame;
        yield return Wait.Frame;
    }

    IEnumerator<Wait> Until(string text)
    {
        var (locator, numbers) = Split(text, 1, LongPatience);
        for (var end = new Deadline(numbers[0]); !locator.Shows;)
        {
            if (end.Passed) throw new InvalidOperationException(locator.Missing());
            yield return Wait.Frame;
        }
    }

    static IEnumerator<Wait> UntilGone(string text)
    {
        var locator = new Locator(text);
        for (var end = new Deadline(Patience); locator.Shows;)
        {
            if (end.Passed) throw new InvalidOperationException($"{locator.Find()!.Path} is still there.");
            yield return Wait.Frame;
        }
    }

    static IEnumerator<Wait> WaitFor(string seconds)
    {
        yield return Wait.Seconds(Values.Number(seconds));
    }

    IEnumerator<Wait> MoveClock(string by)
    {
        if (Clockwork == null) throw new InvalidOperationException("no server with a clock for tests runs here.");
        var moved = Clockwork(Duration.Parse(by));
        yield return Wait.For(moved);
        moved.GetAwaiter().GetResult();
    }

    static IEnumerator<Wait> Attend(bool focused) => Once(() => Host.Current.Loop.ScriptedFocus = focused);

    /// <summary>The server's time passes too, as it does for a machine that sleeps.</summary>
    IEnumerator<Wait> Sleep(string duration)
    {
        for (var moving = MoveClock(duration); moving.MoveNext();) yield return moving.Current;
        Clock.Slept += Duration.Parse(duration);
        yield return Wait.Frame;
    }

    static IEnumerator<Wait> Once(Action step)
    {
        step();
        yield return Wait.Frame;
    }

    static IEnumerator<Wait> Shot(string file)
    {
        for (var end = new Deadline(Patience); !Canvas.AllPainted && !end.Passed;) yield return Wait.Frame;
        bool smooth = Device.Smooth;
        Device.Smooth = true;                                            // a picture has time, whatever the machine
        yield return Wait.EndOfFrame;
        Prepare(file);
        Host.Current.MachineDevice.Save(file);
        Device.Smooth = smooth;
        if (!File.Exists(file)) throw new InvalidOperationException("there is no picture: the game has no window, or the file cannot be written.");
    }

    static IEnumerator<Wait> Tree(string file)
    {
        yield return Wait.EndOfFrame;
        Prepare(file);
        if (file == "") Console.WriteLine(Screen.Describe());
        else WholeFile.Write(file, Screen.Describe());
    }

    static void Prepare(string file)
    {
        if (Path.GetDirectoryName(file) is { Length: > 0 } folder) Directory.CreateDirectory(folder);
    }

    /// <summary>A locator with numbers behind it; the last one may be left out where there is a usual value.</summary>
    static (Locator, float[]) Split(string text, int count, float? usual = null)
    {
        string[] words = text.Split(' ');
        bool given = words.Length > count && words[^count..].All(word => float.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out _));
        if (given) return (new(string.Join(' ', words[..^count])), [.. words[^count..].Select(Values.Number)]);
        return usual is { } value ? (new(text), [value]) : throw new FormatException($"{count} numbers are missing behind the name");
    }

    /// <summary>In the game's time, so that a slow machine has more of its own; in that of the clock while the game stands still.</summary>
    readonly struct Deadline(float seconds)
    {
        const float Slowness = 4;

        readonly double _now = Clock.Now + seconds, _real = Clock.Real + seconds * Slowness;

        public bool Passed => Clock.Now >= _now || Clock.Real >= _real;
    }
}
