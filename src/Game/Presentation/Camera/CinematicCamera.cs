namespace Hollowmere.Presentation;

/// <summary>Raised when a tour of the camera is requested. It waits until no popup is open.</summary>
public readonly record struct OnCinematicPendingEvent : IEvent;

/// <summary>Raised when a tour has taken the camera.</summary>
public readonly record struct OnCinematicStartedEvent : IEvent;

/// <summary>Raised when the camera is the player's again, and after every change of the screen.</summary>
public readonly record struct OnCinematicEndedEvent : IEvent;

/// <summary>Gives all code access to the tours of the camera. There are none without an active manager.</summary>
public static class CinematicCamera
{
    static CinematicCameraManagerBehaviour? Active => Host.Current.Get<Guide>().Active is { } guide && guide.Alive() ? guide : null;

    public static bool IsPlaying => Active?.IsPlaying == true;

    /// <summary>Whether a tour is playing or waiting for its turn.</summary>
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
