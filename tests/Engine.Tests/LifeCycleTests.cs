/*
 * Checks the order in which the engine calls behaviours, runs routines and brings awaited work
 * back to its thread. Small behaviours at the end of the class write each callback into a diary,
 * and the tests drive the loop by hand, frame by frame, and compare what was written. Taken
 * empties the diary, so each comparison covers what happened since the last one. A fresh game and
 * diary are made for every test, because xUnit creates a new instance of the class each time.
 */
namespace Engine.Tests;

public sealed class LifeCycleTests : IDisposable
{
    readonly HeadlessGame _game = Headless.Start("");
    /// <summary>
    /// The same list as Diary.Lines, so it may be cleared but not replaced.
    /// </summary>
    readonly List<string> _log = Diary.Lines = [];

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Parents_come_to_life_before_children_and_leave_after_them()
    {
        // The parent starts inactive, so adding behaviours to it and its child triggers no
        // callbacks yet.
        var parent = new SceneObject("parent") { Active = false };
        parent.Add<Diary>();
        new SceneObject("child", parent.Transform).Add<Diary>();
        Assert.Empty(_log);

        parent.Active = true;
        Assert.Equal(["parent created", "parent enabled", "child created", "child enabled"], Taken());

        Loop.Frame(0.02f);
        Assert.Equal(["parent started", "child started", "parent frame", "child frame", "parent late", "child late"], Taken());

        Loop.Frame(0.02f);
        // Fixed steps come before the frame callbacks. The first frame was just as long but made
        // no step.
        Assert.Equal(["parent step", "child step", "parent frame", "child frame", "parent late", "child late"], Taken());

        EngineObject.Destroy(parent);
        Assert.True(parent.Alive());
        // Destroy takes effect during the next frame, and until then the object is alive. That
        // frame still runs its four frame and late callbacks, which the comparison below skips
        // with [4..].
        Loop.Frame(0);
        Assert.False(parent.Alive());
        Assert.Equal(["child disabled", "parent disabled", "child destroyed", "parent destroyed"], Taken()[4..]);
    }

    [Fact]
    public void Behaviours_run_in_the_order_in_which_they_were_enabled()
    {
        var first = new SceneObject("first").Add<Diary>();
        new SceneObject("second").Add<Diary>();
        Loop.Frame(0);
        // Switching a behaviour off and on again puts it at the end of the order, behind the
        // second one.
        first.Enabled = false;
        first.Enabled = true;
        _log.Clear();
        Loop.Frame(0);
        Assert.Equal(["second frame", "first frame", "second late", "first late"], Taken());
    }

    [Fact]
    public void What_is_made_in_the_middle_of_a_frame_starts_before_its_first_one()
    {
        new SceneObject("maker").Add<Maker>();
        Loop.Frame(0);
        Assert.Equal(["made created", "made enabled"], Taken());
        Loop.Frame(0);
        Assert.Equal(["made started", "made frame", "made late"], Taken());
    }

    [Fact]
    public void A_failing_callback_is_reported_with_its_object_and_stops_nobody_else()
    {
        var problems = new List<string>();
        Host.Problem = (text, _) => problems.Add(text);
        new SceneObject("broken", new SceneObject("yard").Transform).Add<Broken>();
        // Added after the broken object, so its turn comes after the failure and shows that the
        // loop goes on.
        new SceneObject("fine").Add<Diary>();
        Loop.Frame(0);
        Assert.Contains("yard/broken: Broken failed.", problems);
        Assert.Contains("fine frame", _log);
    }

    [Fact]
    public void Routines_wait_and_end_with_their_object()
    {
        var worker = new SceneObject("worker").Add<Worker>();
        worker.Begin();
        // Run carries out a routine up to its first wait at once, without a frame.
        Assert.Equal(["begun"], Taken());
        Loop.Frame(0.1f);
        Assert.Equal(["next frame"], Taken());
        Loop.Frame(0.1f);
        Loop.Frame(0.1f);
        // 0.1 + 0.1 = 0.2 seconds is less than the 0.25 waited for. The third frame reaches 0.3
        // and also its own end, so two lines appear together.
        Assert.Empty(_log);
        Loop.Frame(0.1f);
        Assert.Equal(["later", "end of frame"], Taken());
        worker.Object.Active = false;
        worker.Object.Active = true;                                     // even within one frame, this ends the routine
        _game.Run(1);
        Assert.Empty(_log);
    }

    [Fact]
    public void A_routine_that_stops_itself_keeps_its_variables_until_its_next_wait()
    {
        new SceneObject("quitter").Add<Quitter>().Begin();
        _game.Run(1);
        Assert.Equal(["one", "two", "left"], Taken());
    }

    [Fact]
    public void What_can_wait_is_done_between_two_frames_and_in_a_frame_only_when_there_is_no_rest()
    {
        new SceneObject("patient").Add<Patient>().Begin();
        // No time between frames has been offered yet, so the work is done within the frame.
        Loop.Frame(0);
        Assert.Equal(["done in 1"], Taken());
        Host.Current.Loop.Idle(TimeSpan.FromMilliseconds(1));            // too short for the work
        Assert.Empty(_log);
        var game = SynchronizationContext.Current!;
        var other = new Thread(() => game.Post(static _ => { }, null));
        other.Start();
        // The post must be queued before Idle begins, as it is what makes Idle return long before
        // the hour is over.
        other.Join();
        Host.Current.Loop.Idle(TimeSpan.FromHours(1));                   // does the work and then ends early, because of the other thread
        // Still 1, because the work was done between frames, while the frame counter stood still.
        Assert.Equal(["done in 1"], Taken());
        for (int frame = 2; frame <= 11; frame++) Loop.Frame(0);         // for 10 frames, the work waits for time between two frames
        Assert.Empty(_log);
        Loop.Frame(0);
        Assert.Equal(["done in 12"], Taken());
    }

    [Fact]
    public void What_no_game_can_do_without_ends_it_also_from_an_awaited_step()
    {
        Start();
        // Runs the rest of Start, which Task.Yield has posted to the game's thread, and there it
        // throws.
        Loop.Frame(0);
        Loop.Frame(0);                                                   // the exception of Start is posted to the game's thread
        Assert.Equal("no pictures", Host.Current.Failure?.Message);

        // Being async void, it has no task to hold the exception, which therefore goes to the
        // synchronization context.
        static async void Start()
        {
            await Task.Yield();
            throw new UnplayableException("no pictures");
        }
    }

    [Fact]
    public async Task Awaited_tasks_come_back_to_the_thread_of_the_game()
    {
        int thread = Environment.CurrentManagedThreadId, after = 0;
        async Task Work()
        {
            await Task.Run(() => { }).ConfigureAwait(true);
            after = Environment.CurrentManagedThreadId;
        }
        var work = Work();
        // The frames must be run here, as awaiting the task at once would leave nobody to continue
        // it. The limit ends the test with a failure instead of a hang: after would still be 0.
        for (int i = 0; i < 20_000 && !work.IsCompleted; i++)
        {
            Thread.Sleep(1);
            Loop.Frame(0);
        }
        Assert.Equal(thread, after);
        await work;
    }

    [Fact]
    public void A_quiet_frame_allocates_nothing()
    {
        for (int i = 0; i < 50; i++) new SceneObject("quiet").Add<Quiet>();
        // Lets the objects start and settle first, so that the measurement covers ordinary frames
        // alone.
        _game.Run(1);
        Assert.Equal(0, Garbage.Of(() => _game.Run(1)));
    }

    List<string> Taken()
    {
        // A copy, since clearing the shared list would empty the result too.
        List<string> taken = [.. _log];
        _log.Clear();
        return taken;
    }

    sealed class Diary : Behaviour
    {
        /// <summary>
        /// One list per thread, so a test has to set it on the thread that runs its game.
        /// </summary>
        [ThreadStatic] static List<string>? _lines;

        public static List<string> Lines { get => _lines!; set => _lines = value; }

        void Write(string what) => Lines.Add($"{Name} {what}");

        protected override void WhenCreated() => Write("created");
        protected override void WhenEnabled() => Write("enabled");
        protected override void WhenStarted() => Write("started");
        protected override void EveryStep() => Write("step");
        protected override void EveryFrame() => Write("frame");
        protected override void EveryFrameLate() => Write("late");
        protected override void WhenDisabled() => Write("disabled");
        protected override void WhenDestroyed() => Write("destroyed");
    }

    sealed class Maker : Behaviour
    {
        bool _made;

        protected override void EveryFrame()
        {
            // The guard keeps later frames from making more objects, which would add lines to the
            // diary.
            if (!_made) new SceneObject("made").Add<Diary>();
            _made = true;
        }
    }

    sealed class Broken : Behaviour
    {
        protected override void EveryFrame() => throw new InvalidOperationException();
    }

    sealed class Worker : Behaviour
    {
        public void Begin() => Run(Steps());

        static IEnumerator<Wait> Steps()
        {
            Diary.Lines.Add("begun");
            yield return Wait.Frame;
            Diary.Lines.Add("next frame");
            yield return Wait.Seconds(0.25f);
            Diary.Lines.Add("later");
            yield return Wait.EndOfFrame;
            Diary.Lines.Add("end of frame");
            yield return Wait.Frame;
            Diary.Lines.Add("never");
        }
    }

    sealed class Quitter : Behaviour
    {
        Routine? _work;

        public void Begin() => _work = Run(Steps());

        IEnumerator<Wait> Steps()
        {
            string[] lines = ["one", "two"];
            // This wait is needed: Run returns at the first wait, and _work is not assigned before
            // that.
            yield return Wait.Frame;
            try
            {
                for (int i = 0; i < lines.Length; i++)
                {
                    Diary.Lines.Add(lines[i]);
                    // Stop does not interrupt the code that calls it, so the loop reaches its
                    // second line and calls Stop again. The routine ends at the next wait, where
                    // its finally block runs and writes "left".
                    _work!.Stop();
                }
                yield return Wait.Frame;
                Diary.Lines.Add("never");
            }
            finally
            {
                Diary.Lines.Add("left");
            }
        }
    }

    sealed class Patient : Behaviour
    {
        public void Begin() => Run(Steps());

        static IEnumerator<Wait> Steps()
        {
            while (true)
            {
                yield return Wait.Idle;
                Diary.Lines.Add($"done in {Clock.Frame}");
            }
        }
    }

    sealed class Quiet : Behaviour
    {
        /// <summary>
        /// Both callbacks are overridden, though empty, so that the loop has something to call
        /// while its garbage is measured.
        /// </summary>
        protected override void EveryFrame() { }
        protected override void EveryStep() { }
    }
}
