namespace Hollowmere.Minigames;

/// <summary>Stops the clocks of the rail rush, until a later step or the end of the lesson starts them again.</summary>
public sealed class TutorialActionRailRushPause : TutorialActionBehaviourBase
{
    public override void Activate()
    {
        if (Pause(true)) Sequence.RegisterOnFinishedEvent(static () => Pause(false));
        else Log.Error("Could not find Active RailRushGame!", nameof(TutorialActionRailRushPause));
    }

    /// <summary>Returns false if no run has begun.</summary>
    internal static bool Pause(bool isPaused)
    {
        var games = Scenes.FindAll<RailRushGame>();
        games.ForEach(game => game.Session?.IsPaused = isPaused);
        return games.Exists(static game => game.Session != null);
    }
}

/// <summary>Starts the clocks of the rail rush again.</summary>
public sealed class TutorialActionRailRushUnpause : TutorialActionBehaviourBase
{
    public override void Activate()
    {
        if (!TutorialActionRailRushPause.Pause(false))
            Log.Error("Could not find Active RailRushGame!", nameof(TutorialActionRailRushUnpause));
    }
}
