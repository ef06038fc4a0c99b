namespace Hollowmere.Ui;

/// <summary>What all popups of a game share while they are open.</summary>
sealed class MerrowPopupsStorage
{
    /// <summary>The cameras that are switched off: more than one if the place has changed behind the popups.</summary>
    readonly List<Camera> _cameras = [];

    public MerrowPopupsStorage(PresentationContext context)
    {
        OpeningSound = new(context, GenericAudioClip.popup_open);
        ClosingSound = new(context, GenericAudioClip.popup_close);
        World = new(static () => false, SetWorldRendering);
        context.EventAggregator.Register<OnScreenChangedEvent>(CoverNewPlace);
        ScreenPanels = new(() => ScreensOf(context).Any(static screen => screen.IsActiveAny()), value => SetScreenPanels(context, value));
        LocationMarkers = new(context.Markers.IsActive, value => SetLocationMarkers(context, value));
    }

    public PopupSound OpeningSound { get; }
    public PopupSound ClosingSound { get; }

    /// <summary>The rendering of the world. It resumes only when no popup stops it any more.</summary>
    public Surroundings World { get; }
    public Surroundings ScreenPanels { get; }
    public Surroundings LocationMarkers { get; }

    static IEnumerable<UIScreenBehaviour> ScreensOf(PresentationContext context) =>
        context.Screens.HasScreens ? context.Screens.GetAllScreens<UIScreenBehaviour>() : [];

    static void SetScreenPanels(PresentationContext context, bool value)
    {
        foreach (var screen in ScreensOf(context)) screen.SetScreenPanelsActive(value);
    }

    /// <summary>The markers stay hidden while a camera tour shows the place; the tour shows them again itself.</summary>
    static void SetLocationMarkers(PresentationContext context, bool value) =>
        context.Markers.SetActive(value && !CinematicCamera.IsPlaying);

    void CoverNewPlace(OnScreenChangedEvent evt)
    {
        if (World.IsTaken) SetWorldRendering(false);
    }

    void SetWorldRendering(bool value)
    {
        if (!value && Camera.Main is { } main) _cameras.Add(main);
        foreach (var camera in _cameras)
            if (camera.Alive()) camera.Enabled = value;
        if (value) _cameras.Clear();
    }

    /// <summary>A part of the screen that popups hide while they are open.</summary>
    /// <param name="isActive">Returns whether the part is visible now.</param>
    /// <param name="set">Shows or hides the part.</param>
    public sealed class Surroundings(Func<bool> isActive, Action<bool> set)
    {
        /// <summary>The popups that hide this part, in the order in which they did, and whether it was visible before each of them.</summary>
        readonly List<(Popup Popup, bool WasActive)> _takenBy = [];

        public bool IsTaken => _takenBy.Count > 0;

        public void Set(bool value) => set(value);

        public void Take(Popup popup)
        {
            if (_takenBy.Exists(one => one.Popup == popup)) return;
            _takenBy.Add((popup, isActive()));
            set(false);
        }

        /// <summary>
        /// Shows the part again if it was visible before this popup, or if no other popup hides it any more. If a later popup also hides it,
        /// the part waits for that one.
        /// </summary>
        public void GiveBack(Popup popup)
        {
            int index = _takenBy.FindIndex(one => one.Popup == popup);
            if (index < 0) return;
            bool wasActive = _takenBy[index].WasActive;
            _takenBy.RemoveAt(index);
            if (index < _takenBy.Count) _takenBy[index] = (_takenBy[index].Popup, wasActive || _takenBy[index].WasActive);
            else if (wasActive || _takenBy.Count == 0) set(true);
        }
    }

    /// <summary>A sound that is played only once when several popups open or close together.</summary>
    public sealed class PopupSound(PresentationContext context, GenericAudioClip clip)
    {
        const double SoundCooldown = 0.5;

        bool _isPlaying;

        public void Play()
        {
            if (_isPlaying) return;
            _isPlaying = true;
            context.Scheduler?.ScheduleOnce(Reset, SoundCooldown);
            context.Sounds.PlayAudioClip(clip);
        }

        void Reset() => _isPlaying = false;
    }
}
