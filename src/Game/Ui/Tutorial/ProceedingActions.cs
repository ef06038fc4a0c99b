namespace Hollowmere.Ui;

/// <summary>Goes on after some seconds, which a ring may count.</summary>
public sealed class TutorialActionProceedOnTime : TutorialActionBehaviourBase
{
    [Wire] float _seconds;
    [Wire] bool _showTimer;

    public override void Activate()
    {
        if (_showTimer) Overlay.TutorialTimer.StartTimer(_seconds);
        Run(Countdown());
    }

    public override void Deactivate() => Overlay.TutorialTimer.StopTimer();

    IEnumerator<Wait> Countdown()
    {
        yield return Wait.RealSeconds(_seconds);
        ProceedToNextStep();
    }
}

/// <summary>Goes on as soon as the step's object can be reached. It would only flash if all became bright until then.</summary>
public sealed class TutorialActionProceedWhenObjAvailable : TutorialActionBehaviourBase
{
    public override void Activate() => Run(Search());

    protected override void EveryFrame() => Overlay.TutorialClickableMask.Stay();

    IEnumerator<Wait> Search()
    {
        yield return Wait.Until(() => Target != null);
        ProceedToNextStep();
    }
}

/// <summary>
/// Goes on once a popup is gone. If it has to bring an event and was closed without, the lesson is put off: the player learns it at the
/// next start, unless he does it by himself before.
/// </summary>
public sealed class TutorialActionProceedOnPopupStateChanged : TutorialActionBehaviourBase
{
    [Wire] PopupName _popup;

    /// <summary>The name of its type; empty for none.</summary>
    [Wire] string _needs = "";

    bool _isDone;

    public override void Activate()
    {
        _isDone = _needs == "";
        if (!_isDone) EventReflectionUtils.RegisterOnce(Context.EventAggregator, TutorialEvents.Find(_needs), OnDone);
        Run(Watch());
    }

    void OnDone()
    {
        _isDone = true;
        if (Sequence.IsPutOff) Sequence.MarkAsCompleted();
    }

    IEnumerator<Wait> Watch()
    {
        yield return Wait.Frame;
        yield return Wait.Until(() => Context.Popups.Get(_popup.Id) == null);
        yield return Wait.Frame;                                         // the event may still be on its way
        if (_isDone) ProceedToNextStep();
        else Sequence.PutOff();
    }
}

/// <summary>Leaves the player alone until an event comes.</summary>
public sealed class TutorialActionProceedOnEvent : TutorialActionBehaviourBase
{
    /// <summary>The name of its type.</summary>
    [Wire] string _eventType = "";

    public override void Activate() =>
        EventReflectionUtils.RegisterOnce(Context.EventAggregator, TutorialEvents.Find(_eventType), ProceedToNextStep);
}

/// <summary>From here on the lesson counts as learnt, and the server hears what the player has done in it.</summary>
public sealed class TutorialActionMarkSequenceAsCompleted : TutorialActionBehaviourBase
{
    public override void Activate() => Sequence.MarkAsCompleted();
}

/// <summary>Clears the screen.</summary>
public sealed class TutorialActionManagePopup : TutorialActionBehaviourBase
{
    public enum PopupAction { Open, Close, CloseAll }

    [Wire] PopupAction _action = PopupAction.CloseAll;
    [Wire] PopupName _popupId;

    public override void Activate()
    {
        if (_action == PopupAction.Open) Context.Popups.Open(_popupId.Id);
        else if (_action == PopupAction.Close) Context.Popups.Close(_popupId.Id);
        else Context.Popups.CloseAll(instant: false);
    }
}

/// <summary>
/// Somebody speaks, beside what the player shall click next: that stays bright, and can be clicked at once. Where nothing is to be
/// clicked he speaks of the step's object, which stays bright too, or of what was clicked last.
/// </summary>
public sealed class TutorialActionShowStoryDialog : TutorialActionBehaviourBase
{
    [Wire] List<string> _locaCodes = [];
    [Wire] Position _positionType = Position.BottomLeft;
    [Wire] int _contractorId;

    /// <summary>He speaks of what the camera shows: nothing lies over it.</summary>
    [Wire] bool _isPlaceShown;

    public override void Activate()
    {
        var wanted = Sequence.FindNextClick();
        var bright = Spotlight.Of(wanted ?? Target);
        var subject = bright ?? FaceOf(Sequence.FindLastClick());
        Context.Popups.Open(new DialogueParameters
        {
            Steps = [.. _locaCodes.Select(key => new DialogueStep(_contractorId, _positionType, key) { Subject = subject })],
            MaskedAreaTransform = bright,
            OnMaskedAreaClicked = wanted == null ? null : () => Sequence.IsAnsweredAhead = true,
            IsPlaceShown = _isPlaceShown,
        });
    }
}

/// <summary>Shows an introduction, or a film that stops to say something.</summary>
public sealed class TutorialActionShowIntro : TutorialActionBehaviourBase
{
    /// <summary>A template of the folder Intros.</summary>
    [Wire] string _assetName = "";
    [Wire] bool _useVideo;

    /// <summary>The box out of which the first train comes after a film; 0 for no such thing.</summary>
    [Wire] int _fakeContainerId;

    public override void Activate()
    {
        if (_useVideo) Context.Popups.Open(new InteractiveVideoParameters(_assetName, _fakeContainerId));
        else Context.Popups.Open(new IntroParameters(_assetName));
    }
}
