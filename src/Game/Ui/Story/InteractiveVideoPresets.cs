namespace Hollowmere.Ui;

/// <summary>A step of a film's motion that plays the film.</summary>
public sealed class InteractiveVideoPlayPreset : InstantStep
{
    protected override void Do(in MotionFlow flow) => Target(flow)?.GetInParents<InteractiveVideoView>()?.Play();
}

/// <summary>A step of a film's motion that pauses the film and shows a caption. It ends when the player goes on.</summary>
public sealed class InteractiveVideoPausePreset : Step
{
    int _subtitleIndex;

    protected override Playing? Begin(in MotionFlow flow)
    {
        if (Target(flow)?.GetInParents<InteractiveVideoView>() is not { } view) return null;
        var pause = new Pause();
        view.Pause(_subtitleIndex, () => pause.IsOver = true);
        return pause;
    }

    sealed class Pause : Playing
    {
        public bool IsOver { get; set; }

        protected override bool Advance(ref float time)
        {
            if (!IsOver) time = 0;
            return IsOver;
        }

        protected override void Restart() => IsOver = false;
    }
}
