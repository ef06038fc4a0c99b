/*
 * Moves the scenery from clip to clip as trains come and go. AnimateEnter begins the cycle and
 * schedules DelayedVehicleInCheck, which plays the in clip and then calls AnimateExit.
 * DelayedAnimationStop ends that clip and stops the player, which lets EveryFrame go back to the
 * out clip. The running waits are kept in _pendingStop and _pendingCheck, so that a train that
 * comes early can cancel them before they cut off its clip.
 */
namespace Hollowmere.World;

/// <summary>Plays the four clips, with the waits between them.</summary>
public sealed partial class AnimatedEnvironment
{
    void AnimateOut()
    {
        if (_out == null) return;
        _state = State.Out;
        Play(_out, _outState, loop: true);
    }

    void AnimateEnter()
    {
        _state = State.Enter;
        if (_enter == null)
        {
            AnimateExit(backloop: false);
            return;
        }
        _pendingStop?.Stop();
        // Except in BackLoop mode, a clip that still plays isn't restarted when a second train
        // comes.
        if (_isExitClipPlaying) TurnBack(_exit!);
        else if (_enterAnimationMode == AnimationMode.BackLoop || !_animation.Playing) Enter(_enter);
    }

    void Enter(ClipState clip)
    {
        _isEnterClipBacklooping = false;
        bool loops = _enterAnimationMode == AnimationMode.Loop;
        Play(clip, _enterState, loops);
        // In Loop mode no check is scheduled here; EveryFrame counts the passes and starts it.
        if (!loops) DelayVehicleCheck(clip.AnimationTimeRemaining(_enterState.AnimationSpeed));
    }

    /// <summary>Plays the exit clip backwards, because a train has come before the clip has ended.</summary>
    void TurnBack(ClipState exit)
    {
        AnimateExit(backloop: true);
        // The wait is the part already played: 4 seconds long with 3 left gives 1 second back to
        // the start.
        DelayVehicleCheck(exit.AnimationLength(_exitState.AnimationSpeed) - exit.AnimationTimeRemaining(_exitState.AnimationSpeed));
    }

    /// <summary>Plays the clip for trains in the zone. Returns whether to check for trains again after one pass.</summary>
    bool AnimateIn()
    {
        if (_in == null) return false;
        _pendingStop?.Stop();
        // The stop cancelled above would have cleared this flag. Left set, it would make the next
        // train turn back an exit clip that has ended.
        _isExitClipPlaying = false;
        Play(_in, _inState, loop: true);
        return _inClipLoopTillVehicleIn;
    }

    void AnimateExit(bool backloop)
    {
        if (_exit == null)
        {
            _animation.Stop();
            return;
        }
        _isExitClipPlaying = true;
        Play(_exit, _exitState, loop: false, backloop);
        _pendingStop = Run(DelayedAnimationStop(_exit, backloop));
    }

    void BackLoopAnimationClip(ClipState enter)
    {
        (_isEnterClipBacklooping, enter.NormalizedTime) = (true, 1);
        // The clip must already be at its end here, or the wait for time 0 would be over at once.
        Play(enter, _enterState, loop: false, backloop: true);
        _pendingStop = Run(DelayedAnimationStop(enter, backloop: true));
    }

    void Play(ClipState clip, AnimatedState state, bool loop, bool backloop = false)
    {
        (clip.Loop, clip.Hold) = (loop, !loop);
        SetClipSpeed(clip, state, backloop, normalizeTime: !loop);
        _animation.Play(clip.Name);
        state.Particles?.Play();
    }

    static void SetClipSpeed(ClipState clip, AnimatedState state, bool backloop, bool normalizeTime)
    {
        // A looped clip counts its passes in this time, so 3.4 becomes 1, and running backwards
        // takes one pass at most.
        if (normalizeTime) clip.NormalizedTime = Math.Clamp(clip.NormalizedTime, 0, 1);
        clip.Speed = backloop ? -state.AnimationSpeed : state.AnimationSpeed;
    }

    void DelayVehicleCheck(float wait)
    {
        _pendingCheck?.Stop();
        _pendingCheck = Run(DelayedVehicleInCheck(wait));
    }

    /// <summary>Plays the enter clip when the current pass of the idle clip has ended, since the idle clip is never interrupted.</summary>
    IEnumerator<Wait> DelayedEnter(ClipState outside)
    {
        float pass = MathF.Floor(outside.NormalizedTime);
        while (_state == State.Out && outside.NormalizedTime <= pass + 1) yield return Wait.Frame;
        // AnimateEnter may skip the enter clip while another is playing.
        if (_state == State.Out) _animation.Stop();
        AnimateEnter();
    }

    IEnumerator<Wait> DelayedVehicleInCheck(float wait)
    {
        yield return Wait.Seconds(wait);
        while (_inState.AlwaysLoop || !IsEmpty)
        {
            bool looksAgain = AnimateIn();
            yield return looksAgain ? Wait.Seconds(_in!.AnimationLength(_inState.AnimationSpeed)) : Wait.Frame;
            if (!looksAgain) break;
        }
        if (IsEmpty && _enterAnimationMode == AnimationMode.BackLoop && _goBackToEnterIfBackloop && _enter != null)
        {
            BackLoopAnimationClip(_enter);
            yield return Wait.Frame;
        }
        AnimateExit(backloop: false);
    }

    IEnumerator<Wait> DelayedAnimationStop(ClipState clip, bool backloop)
    {
        while (backloop ? clip.NormalizedTime > 0 : clip.NormalizedTime < 1) yield return Wait.Frame;
        _state = State.None;
        _isExitClipPlaying = _isEnterClipBacklooping = false;
        _animation.Stop();
    }
}
