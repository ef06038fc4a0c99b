namespace Hollowmere.Ui;

/// <summary>What all popups of a game share while they are open.</summary>
sealed class MerrowPopupsStorage
{
    /// <summary>Switched off: more than one when the place has changed behind the popups.</summary>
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

    /// <summary>Comes back with the last popup only.</summary>
    public Surroundings World { get; }
    public Surroundings ScreenPanels { get; }
    public Surroundings LocationMarkers { get; }

    static IEnumerable<UIScreenBehaviour> ScreensOf(PresentationContext context) =>
        context.Screens.HasScreens ? context.Screens.GetAllScreens<UIScreenBehaviour>() : [];

    static void SetScreenPanels(PresentationContext context, bool value)
    {
        foreach (var screen in ScreensOf(context)) screen.SetScreenPanelsActive(value);
    }

    /// <summary>While a tour shows the place they stay away: it brings them back itself.</summary>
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

    /// <summary>Something that popups take from the screen while they are open.</summary>
    /// <param name="isActive">Whether it is there now.</param>
    /// <param name="set">Shows or hides it.</param>
    public sealed class Surroundings(Func<bool> isActive, Action<bool> set)
    {
        /// <summary>And whether it was there when the popup came.</summary>
        readonly Dictionary<Popup, bool> _takenBy = [];

        public bool IsTaken => _takenBy.Count > 0;

        public void Set(bool value) => set(value);

        public void Take(Popup popup)
        {
            if (_takenBy.ContainsKey(popup)) return;
            _takenBy[popup] = isActive();
            set(false);
        }

        /// <summary>Who found it there puts it back; the last one does so in any case.</summary>
        public void GiveBack(Popup popup)
        {
            if (_takenBy.Remove(popup, out bool wasActive) && (wasActive || _takenBy.Count == 0)) set(true);
        }
    }

    /// <summary>Heard once when several popups move together.</summary>
    public sealed class PopupSound(PresentationContext context, GenericAudioClip clip)
    {
        const double Cooldown = 0.5;

        bool _isPlaying;

        public void Play()
        {
            if (_isPlaying) return;
            _isPlaying = true;
            context.Scheduler?.ScheduleOnce(Reset, Cooldown);
            context.Sounds.PlayAudioClip(clip);
        }

        void Reset() => _isPlaying = false;
    }
}
