namespace Hollowmere.Presentation;

/// <summary>A tour of the camera is asked for, and waits until no popup is open.</summary>
public readonly record struct OnCinematicPendingEvent : IEvent;

/// <summary>A tour has taken the camera.</summary>
public readonly record struct OnCinematicStartedEvent : IEvent;

/// <summary>The camera is the player's again. Also after every change of the screen.</summary>
public readonly record struct OnCinematicEndedEvent : IEvent;

/// <summary>The way to the camera's tours from everywhere. Without anyone who leads them there are none.</summary>
public static class CinematicCamera
{
    static CinematicCameraManagerBehaviour? Active => Host.Current.Get<Guide>().Active is { } guide && guide.Alive() ? guide : null;

    public static bool IsPlaying => Active?.IsPlaying == true;

    /// <summary>Also while it waits for its turn.</summary>
    public static bool IsDue => Active?.IsDue == true;

    public static void RegisterBehaviour(CinematicCameraManagerBehaviour behaviour) => Host.Current.Get<Guide>().Active = behaviour;

    public static void UnregisterBehaviour(CinematicCameraManagerBehaviour behaviour)
    {
        var guide = Host.Current.Get<Guide>();
        if (guide.Active == behaviour) guide.Active = null;
    }

    public static void AddPoint(CinematicPoint point) => Active?.AddPoint(point);
    public static void RemovePoint(CinematicPoint point) => Active?.RemovePoint(point);
    public static void Play() => Active?.Play();
    public static void Stop() => Active?.Stop();
    public static bool Skip() => Active?.Skip() == true;

    sealed class Guide
    {
        public CinematicCameraManagerBehaviour? Active { get; set; }
    }
}
