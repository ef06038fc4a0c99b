namespace Engine;

/// <summary>The steps that play scripts are made of; each may take some frames.</summary>
sealed partial class PlaySteps
{
    /// <summary>For how long a text may lie across an edge, in seconds: something may still move there.</summary>
    const float Settling = 2;

    readonly ScriptedHand _hand;
    readonly Dictionary<string, Func<string, IEnumerator<Wait>>> _verbs;

    public PlaySteps(ScriptedHand hand)
    {
        _hand = hand;
        _verbs = new()
        {
            ["until"] = Until, ["gone"] = UntilGone, ["see"] = text => Until($"\"{text.Trim('"')}\" {StepTimeout.Short}"),
            ["free"] = UntilFree,
            ["tap"] = Tap, ["twice"] = TapTwice, ["hold"] = Hold, ["scroll"] = Scroll,
            ["type"] = Type, ["key"] = PressKeys,
            ["drag"] = text => Drag(text), ["throw"] = text => Drag(text, rests: false), ["turn"] = text => Drag(text, right: true),
            ["pull"] = text => Drag(text, letsGo: false), ["drop"] = _ => LetGo(),
            ["wait"] = WaitFor, ["clock"] = MoveClock, ["shot"] = Shot, ["tree"] = Tree, ["resize"] = Resize, ["kill"] = Kill,
            ["away"] = _ => Attend(false), ["back"] = _ => Attend(true), ["sleep"] = Sleep,
            ["film"] = Film,
            ["monkey"] = seconds => new Monkey(_hand).Play(Values.Number(seconds)),
        };
    }

    /// <summary>Moves the clock of the server.</summary>
    public Func<TimeSpan, Task>? MoveServerClock { get; set; }
    public Func<Task>? CatchUp { get; set; }
    public Action<bool>? KillServer { get; set; }

    /// <summary>The film that is being made while the next steps run.</summary>
    public Film? Filming { get; private set; }

    public IEnumerator<Wait> Take(string step)
    {
        string verb = step.Split(' ')[0];
        if (!_verbs.TryGetValue(verb, out var steps))
            throw new FormatException($"there is no such step.{Suggestion.For(verb, _verbs.Keys)}");
        for (var frames = steps(step[verb.Length..].Trim()); frames.MoveNext();) yield return frames.Current;
    }

    static IEnumerator<Wait> Until(string text)
    {
        var (locator, numbers) = Split(text, 1, StepTimeout.Long);
        for (var timeout = new StepTimeout(numbers[0]); !locator.Shows;)
        {
            if (timeout.HasElapsed()) throw new InvalidOperationException(locator.Missing());
            yield return Wait.Frame;
        }
    }

    static IEnumerator<Wait> UntilGone(string text)
    {
        var (locator, numbers) = Split(text, 1, StepTimeout.Short);
        for (var timeout = new StepTimeout(numbers[0]); locator.Shows;)
        {
            if (timeout.HasElapsed()) throw new InvalidOperationException($"{locator.Find()!.Path} is still there.");
            yield return Wait.Frame;
        }
    }

    static IEnumerator<Wait> UntilFree(string text)
    {
        var locator = new Locator(text);
        for (var timeout = new StepTimeout(StepTimeout.Short); locator.Obstacle() is { } obstacle;)
        {
            if (timeout.HasElapsed()) throw new InvalidOperationException(obstacle);
            yield return Wait.Frame;
        }
    }

    static IEnumerator<Wait> WaitFor(string seconds)
    {
        yield return Wait.Seconds(Values.Number(seconds));
    }

    IEnumerator<Wait> MoveClock(string by)
    {
        for (var moving = MoveServer(by); moving.MoveNext();) yield return moving.Current;
        for (var hearing = HearOfIt(); hearing.MoveNext();) yield return hearing.Current;
    }

    IEnumerator<Wait> MoveServer(string by)
    {
        if (MoveServerClock == null) throw new InvalidOperationException("no server with a clock for tests runs here.");
        var moved = MoveServerClock(Duration.Parse(by));
        yield return Wait.For(moved);
        moved.GetAwaiter().GetResult();
    }

    /// <summary>
    /// Waits until the game knows the server's new time, so that later steps don't find things that are over by then. If that takes too
    /// long, the script goes on: a game that restarts meanwhile gets the time anyway.
    /// </summary>
    IEnumerator<Wait> HearOfIt()
    {
        var heard = CatchUp?.Invoke() ?? Task.CompletedTask;
        for (var timeout = new StepTimeout(StepTimeout.Short); !heard.IsCompleted && !timeout.HasElapsed();) yield return Wait.Frame;
    }

    static IEnumerator<Wait> Attend(bool focused)
    {
        Host.Current.Loop.ScriptedFocus = focused;
        yield return Wait.Frame;
    }

    /// <summary>Lets the machine sleep as far as the game can tell: the clocks of the game and of its server jump ahead.</summary>
    IEnumerator<Wait> Sleep(string duration)
    {
        for (var moving = MoveServer(duration); moving.MoveNext();) yield return moving.Current;
        Clock.SimulatedSleep += Duration.Parse(duration);
        yield return Wait.Frame;
        for (var hearing = HearOfIt(); hearing.MoveNext();) yield return hearing.Current;
    }

    IEnumerator<Wait> Kill(string what)
    {
        if (what is not ("server" or "server for good") || KillServer == null)
            throw new InvalidOperationException("only a server that runs here can be killed: write 'kill server'.");
        KillServer(what != "server");
        yield return Wait.Frame;
    }

    static IEnumerator<Wait> Resize(string text)
    {
        if (!WindowSize.TryParse(text, out var size)) throw new FormatException($"'{text}' is no size: write it like 1280x720");
        Device.Size = size;
        for (var timeout = new StepTimeout(StepTimeout.Short); Device.Size != size;)
        {
            if (timeout.HasElapsed()) throw new InvalidOperationException($"the window stays at {WindowSize.Text(Device.Size)}.");
            yield return Wait.Frame;
        }
        yield return Wait.Frame;
    }

    static IEnumerator<Wait> Shot(string file)
    {
        yield return Wait.Frame;                                         // the last step may have ended after the drawing of its frame
        for (var timeout = new StepTimeout(StepTimeout.Short); !Canvas.AllPainted && !timeout.HasElapsed();) yield return Wait.Frame;
        Host.Current.MachineDevice.RequestFrame();
        bool smooth = Device.Antialiasing;
        Device.Antialiasing = true;                                      // smooth edges are worth the time, even on a slow machine
        yield return Wait.EndOfFrame;
        Prepare(file);
        Host.Current.MachineDevice.Save(file);
        Device.Antialiasing = smooth;
        if (!File.Exists(file))
            throw new InvalidOperationException("there is no picture: the game has no window, or the file cannot be written.");
        for (var timeout = new StepTimeout(Settling); Legibility.Problem() is { } problem;)
        {
            if (timeout.HasElapsed()) throw new InvalidOperationException(problem);
            yield return Wait.Frame;
        }
    }

    IEnumerator<Wait> Film(string text)
    {
        if (text.Split(' ') is not [var file, var seconds]) throw new FormatException("write it like film NAME.mp4 10");
        if (Filming is { Over: false }) throw new InvalidOperationException("the film before this one is still being made.");
        Prepare(file);
        Filming = new(file, Values.Number(seconds));
        yield return Wait.Frame;
    }

    static IEnumerator<Wait> Tree(string file)
    {
        yield return Wait.EndOfFrame;
        Prepare(file);
        if (file == "") Console.WriteLine(Screen.Describe());
        else AtomicFile.Write(file, Screen.Describe());
    }

    static void Prepare(string file)
    {
        if (Path.GetDirectoryName(file) is { Length: > 0 } folder) Directory.CreateDirectory(folder);
    }

    /// <summary>
    /// Splits a text into a locator and the numbers behind it. The last number may be left out if there is a usual value.
    /// </summary>
    static (Locator, float[]) Split(string text, int count, float? usual = null)
    {
        string[] words = text.Split(' ');
        bool given = words.Length > count
            && words[^count..].All(word => float.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out _));
        if (given) return (new(string.Join(' ', words[..^count])), [.. words[^count..].Select(Values.Number)]);
        return usual is { } value ? (new(text), [value]) : throw new FormatException($"{count} numbers are missing behind the name");
    }
}
