namespace Hollowmere.Ui;

/// <summary>Goes to the next step after some seconds. A ring may count them down.</summary>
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

/// <summary>
/// Goes to the next step as soon as the step's object can be reached. The screen stays dark until then: brightening it for a moment would
/// look like a flash.
/// </summary>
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
/// Goes to the next step when a popup has closed or opened. If an event was expected and hasn't come, the lesson is put off: it is shown
/// again at the next start of the game, unless the event comes before.
/// </summary>
public sealed class TutorialActionProceedOnPopupStateChanged : TutorialActionBehaviourBase
{
    public enum AwaitedState { Closed, Opened }

    [Wire] ReferencablePopup _popup;
    [Wire] AwaitedState _popupState;

    /// <summary>How long the step waits for the popup at most, in seconds; 0 for no limit.</summary>
    [Wire] int _seconds;

    /// <summary>The event that is expected before the popup closes.</summary>
    [Wire] ReferencableEvent? _needs;

    bool _isDone;

    public override void Activate()
    {
        _isDone = _needs == null;
        if (_needs is { } expected) EventReflectionUtils.RegisterOnce(Context.EventAggregator, expected, OnDone);
        Run(Watch());
    }

    void OnDone()
    {
        _isDone = true;
        if (Sequence.IsPostponed) Sequence.MarkAsCompleted();
    }

    IEnumerator<Wait> Watch()
    {
        yield return Wait.Frame;
        double end = _seconds > 0 ? Clock.Now + _seconds : double.MaxValue;
        yield return Wait.Until(() => Context.Popups.Get(_popup.Id) != null == (_popupState == AwaitedState.Opened) || Clock.Now >= end);
        yield return Wait.Frame;                                         // the event may still be on its way
        if (_isDone) ProceedToNextStep();
        else Sequence.Postpone();
    }
}

/// <summary>Goes to the next step when an event comes. Until then, the player is left alone.</summary>
public sealed class TutorialActionProceedOnEvent : TutorialActionBehaviourBase
{
    [Wire] ReferencableEvent _eventType;

    public override bool LeavesPlayerAlone => true;

    public override void Activate() => EventReflectionUtils.RegisterOnce(Context.EventAggregator, _eventType, ProceedToNextStep);
}

/// <summary>Marks the lesson as completed, and sends the server what the player has done in it.</summary>
public sealed class TutorialActionMarkSequenceAsCompleted : TutorialActionBehaviourBase
{
    public override void Activate() => Sequence.MarkAsCompleted();
}

/// <summary>Opens or closes a popup, or closes all of them.</summary>
public sealed class TutorialActionManagePopup : TutorialActionBehaviourBase
{
    public enum PopupAction { Open, Close, CloseAll }

    [Wire] PopupAction _action = PopupAction.CloseAll;
    [Wire] ReferencablePopup _popupId;

    public override void Activate()
    {
        if (_action == PopupAction.Open) Context.Popups.Open(_popupId.Id);
        else if (_action == PopupAction.Close) Context.Popups.Close(_popupId.Id);
        else Context.Popups.CloseAll(instant: false);
    }
}

/// <summary>
/// Shows a speech beside the object that the player has to click next. This object stays bright, and can be clicked at once. If there is
/// nothing to click, the speech is about the step's object, which stays bright too, or about what was clicked last.
/// </summary>
public sealed class TutorialActionShowStoryDialog : TutorialActionBehaviourBase
{
    [Wire, LocaKey] List<string> _locaCodes = [];
    [Wire] Position _positionType = Position.BottomLeft;
    [Wire] int _contractorId;

    /// <summary>Whether the speaker talks about what the camera shows, so that it must not be darkened.</summary>
    [Wire] bool _isPlaceShown;

    /// <summary>Whether the player can click the step's object, which then answers as if there were no speech.</summary>
    [Wire] bool _isTargetClickable;

    public override void Activate()
    {
        var wanted = Sequence.FindNextClick();
        var bright = Spotlight.Of(wanted ?? Target);
        var subject = bright ?? FaceOf(Sequence.FindLastClick());
        var position = PositionFor(bright);
        Context.Popups.Open(new DialogueParameters
        {
            Steps = [.. _locaCodes.Select(key => new DialogueStep(_contractorId, position, key) { Subject = subject })],
            MaskedAreaTransform = bright,
            OnMaskedAreaClicked = wanted != null ? () => Sequence.IsAnsweredAhead = true : _isTargetClickable ? () => TryClick(Target) : null,
            IsPlaceShown = _isPlaceShown,
        });
    }

    /// <summary>
    /// Returns the other side of the screen for a card in a list, since its place depends on the window's width and on the cards before it.
    /// </summary>
    Position PositionFor(UiRect? bright)
    {
        if (bright?.GetInParents<ScrollView>() is not { } list) return _positionType;
        float side = HudArea.BoundsOf(bright).Center.X / Device.Size.X - 0.5f;
        bool isAsWideAsList = !list.Horizontal && MathF.Abs(side) < 0.1f;
        return isAsWideAsList ? _positionType : side < 0 ? Position.BottomRight : Position.BottomLeft;
    }
}

/// <summary>Shows an introduction, or a film that stops to say something.</summary>
public sealed class TutorialActionShowIntro : TutorialActionBehaviourBase
{
    /// <summary>A template of the folder Intros.</summary>
    [Wire] string _assetName = "";

    /// <summary>Shown instead of the film to players who take part in the test of another beginning.</summary>
    [Wire] string _assetNameOverride = "";

    [Wire] bool _useVideo;

    /// <summary>The container from which the first train seems to come after a film; 0 for none.</summary>
    [Wire] int _fakeContainerId;

    public override void Activate()
    {
        if (!_useVideo)
        {
            Context.Popups.Open(new IntroParameters(_assetName));
            return;
        }
        bool isOverridden = _assetNameOverride != ""
            && Context.GetModel<IAbTestModel>().GetVersion(GameSettingKey.Intro3dCinematicMovieAbTestName) > 0;
        Context.Popups.Open(new InteractiveVideoParameters(isOverridden ? _assetNameOverride : _assetName, _fakeContainerId));
    }
}
