namespace Engine;

/// <summary>Plays the game by a text, a step a line, with the pointer and the keys that a player has.</summary>
public sealed class PlayScript : Behaviour
{
    readonly ScriptedHand _hand = new();
    readonly PlaySteps _steps;

    public PlayScript() => _steps = new(_hand);

    public bool Done { get; private set; }

    /// <summary>Where the script failed, and why; empty when every step passed.</summary>
    public string Problem { get; private set; } = "The game ended before the script.";

    public Signal Ended { get; } = new();

    /// <summary>Moves the clock of the server.</summary>
    public Func<TimeSpan, Task>? MoveServerClock { get => _steps.MoveServerClock; set => _steps.MoveServerClock = value; }

    /// <summary>Lets the game hear of the server's new time, and of all that has happened by then.</summary>
    public Func<Task>? CatchUp { get => _steps.CatchUp; set => _steps.CatchUp = value; }

    /// <summary>Kills the server's process. The argument says whether it must not start again.</summary>
    public Action<bool>? KillServer { get => _steps.KillServer; set => _steps.KillServer = value; }

    /// <summary>Begins to play. Whatever scenes come and go, the script goes on.</summary>
    public static PlayScript Begin(string text, string name = "script") => Begin(name, script => script.Play(text));

    /// <summary>
    /// Takes each step as soon as its line arrives, and prints whether it succeeded. The script goes on after a step that has failed.
    /// </summary>
    public static PlayScript Follow(TextReader hand) => Begin("hand", script => script.Follow(hand, Console.Out));

    static PlayScript Begin(string name, Func<PlayScript, IEnumerator<Wait>> play)
    {
        var o = new SceneObject(name);
        Scenes.Keep(o);
        var script = o.Add<PlayScript>();
        script.Run(play(script));
        return script;
    }

    protected internal override void WhenCreated() =>
        (Host.Current.Get<Hands>().Script, Host.Current.MachineDevice.Unattended) = (_hand, true);

    /// <summary>Gives mouse and keyboard back to the player, unless the next script has taken them already.</summary>
    protected internal override void WhenDestroyed()
    {
        _steps.Filming?.Dispose();
        var hands = Host.Current.Get<Hands>();
        if (hands.Script == _hand) (hands.Script, Host.Current.MachineDevice.Unattended) = (null, false);
    }

    IEnumerator<Wait> Play(string text)
    {
        yield return Wait.Frame;                                         // lets the caller add listeners to Ended first
        int line = 0;
        foreach (string written in text.Split('\n'))
        {
            line++;
            string step = written.Trim();
            if (step == "" || step[0] == '#') continue;
            string problem = "";
            using var frames = _steps.Take(step);
            while (Goes(frames, ref problem)) yield return frames.Current;
            if (problem == "") continue;
            End($"{Name}({line}): {step}: {problem}");
            yield break;
        }
        while (_steps.Filming is { Over: false }) yield return Wait.Frame;
        End("");
    }

    IEnumerator<Wait> Follow(TextReader hand, TextWriter answers)
    {
        while (true)
        {
            var written = Task.Run(hand.ReadLine);                       // on a worker thread, so that the game goes on meanwhile
            yield return Wait.For(written);
            if (written.Result is not { } step) break;
            string problem = "";
            using var frames = _steps.Take(step.Trim());
            while (Goes(frames, ref problem)) yield return frames.Current;
            answers.WriteLine(problem == "" ? "done" : $"failed: {problem}");
        }
        End("");
    }

    void End(string problem)
    {
        (Done, Problem) = (true, problem);
        Ended.Raise();
    }

    static bool Goes(IEnumerator<Wait> frames, ref string problem)
    {
        try
        {
            return frames.MoveNext();
        }
        catch (Exception fault)
        {
            problem = fault.Message;
            return false;
        }
    }
}
