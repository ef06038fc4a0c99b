/*
 * Turns the attributes of a step into changes of its target. Take sorts them into numbers, which
 * become tracks, and words, which are set at once when the step begins. Begin builds the tracks
 * and hands them to a Run, whose Advance shows them: TweenStep spreads them over a duration,
 * SetStep goes straight to the end. Without a target, Begin returns null and nothing changes.
 */
namespace Engine;

/// <summary>A step whose attributes are the properties that it changes.</summary>
public abstract class PropertyStep : TimedStep, IOpenAttributes
{
    const string Path = "along";

    readonly List<(string Name, MotionValue Value)> _numbers = [];
    readonly List<(string Name, string Text)> _words = [];

    internal IReadOnlyList<(string Name, MotionValue Value)> Changes => _numbers;

    string? IOpenAttributes.Take(string name, string text)
    {
        // Numbers are parsed here, once, while words stay text because a leading $ can only be
        // looked up when the step runs.
        if (name is "active" or "sprite" or "text" or Path) _words.Add((name, text));
        else _numbers.Add((name, MotionValue.Parse(text)));
        return null;
    }

    /// <summary>Sets properties that have no values in between: they change at once.</summary>
    internal void SetWords(SceneObject target, in MotionFlow flow)
    {
        foreach (var (name, text) in _words)
        {
            // After a $ comes a name in the scope: for "active", any number but 0 switches the
            // object on. The path is skipped here, since Tracks handles it.
            if (name == "active") target.Active = text[0] == '$' ? flow.Scope[text[1..]].Number.X != 0 : bool.Parse(text);
            else if (name != Path) NonNumericProperties.Set(target, name, text[0] == '$' ? flow.Word(text[1..]) : text);
        }
    }

    /// <summary>Everything that this step moves on one object.</summary>
    internal List<MotionTrack> Tracks(SceneObject target, in MotionFlow flow)
    {
        var tracks = new List<MotionTrack>(_numbers.Count);
        foreach (var (name, value) in _numbers) tracks.Add(new MotionTrack(name, Bindings.Find(target, name), value, flow));
        foreach (var (name, text) in _words)
        {
            // A path becomes a track from 0 to 1 along the spline. If no object or no spline is
            // found, there is no such track and the others still run.
            if (name == Path && flow.Find(text.TrimStart('#'))?.Get<Spline>() is { } spline)
                tracks.Add(new MotionTrack(name, new SplineBinding(target.Transform, spline), MotionValue.Parse("0..1"), flow));
        }
        return tracks;
    }
}

/// <summary>Changes properties over time.</summary>
sealed class TweenStep : PropertyStep
{
    /// <summary>
    /// DefaultIfEmpty is needed because Max throws on an empty sequence, as in a step that has only
    /// words.
    /// </summary>
    protected internal override float Length =>
        Math.Max(base.Length, Changes.Select(change => change.Value.Length).DefaultIfEmpty(0).Max());

    protected internal override void Prepare(in MotionFlow flow)
    {
        if (Target(flow) is not { } target) return;
        foreach (var (name, value) in Changes)
        {
            // A change without a start of its own leaves the property as it is.
            if (!value.HasStart) continue;
            var binding = Bindings.Find(target, name);
            binding.Value = binding.Fit(value.Start(flow.Scope));
        }
    }

    protected internal override Playing? Begin(in MotionFlow flow)
    {
        if (Target(flow) is not { } target) return null;
        SetWords(target, flow);
        var tracks = Tracks(target, flow);
        // The longest distance of the tracks goes into the duration, which is then stretched so
        // that no track is cut off.
        float way = tracks.Count == 0 ? 0 : tracks.Max(track => track.Distance), duration = Duration(flow, way);
        foreach (var track in tracks) duration = Math.Max(duration, track.Length);
        return new Run([.. tracks], duration, Ease);
    }

    sealed class Run(MotionTrack[] tracks, float duration, Ease ease) : Playing
    {
        float _at;

        protected internal override bool Advance(ref float time)
        {
            _at += time;
            bool ended = _at >= duration;
            // The end is exactly 1, whatever the ease gives. A duration of 0 ends at once and so
            // never divides by zero.
            float t = ended ? 1 : ease.At(_at / duration);
            foreach (var track in tracks) track.Show(t, _at);
            // Hands back the time not used: with a duration of 1, going from 0.9 by 0.3 leaves
            // 0.2.
            time = ended ? _at - duration : 0;
            return ended;
        }

        protected internal override void Restart()
        {
            _at = 0;
            foreach (var track in tracks) track.Rewind();
        }
    }
}

/// <summary>Changes properties at once.</summary>
sealed class SetStep : PropertyStep
{
    protected internal override Playing? Begin(in MotionFlow flow)
    {
        if (Target(flow) is not { } target) return null;
        SetWords(target, flow);
        var tracks = Tracks(target, flow);
        return new Run([.. tracks]);
    }

    sealed class Run(MotionTrack[] tracks) : Playing
    {
        protected internal override bool Advance(ref float time)
        {
            // Full progress and the largest time put each track past its length. The time passed
            // in stays untouched, so this step uses none of it.
            foreach (var track in tracks) track.Show(1, float.MaxValue);
            return true;
        }

        protected internal override void Restart()
        {
            foreach (var track in tracks) track.Rewind();
        }
    }
}
