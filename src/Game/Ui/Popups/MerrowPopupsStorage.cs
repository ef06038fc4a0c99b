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
        World = new(SetWorldRendering);
        context.EventAggregator.Register<OnScreenChangedEvent>(CoverNewPlace);
        ScreenPanels = new(value => SetScreenPanels(context, value));
        LocationMarkers = new(value => SetLocationMarkers(context, value));
    }

    public PopupSound OpeningSound { get; }
    public PopupSound ClosingSound { get; }

    /// <summary>The rendering of the world.</summary>
    public Surroundings World { get; }
    public Surroundings ScreenPanels { get; }
    public Surroundings LocationMarkers { get; }

    static void SetScreenPanels(PresentationContext context, bool value)
    {
        if (!context.Screens.HasScreens) return;
        foreach (var screen in context.Screens.GetAllScreens<UIScreenBehaviour>()) screen.SetScreenPanelsActive(value);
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

    /// <summary>A part of the screen that popups hide while they are open. It is shown again when the last of them has closed.</summary>
    /// <param name="set">Shows or hides the part.</param>
    public sealed class Surroundings(Action<bool> set)
    {
        readonly HashSet<Popup> _takenBy = [];

        public bool IsTaken => _takenBy.Count > 0;

        public void Take(Popup popup)
        {
            if (_takenBy.Add(popup)) set(false);
        }

        public void GiveBack(Popup popup)
        {
            if (_takenBy.Remove(popup) && !IsTaken) set(true);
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
