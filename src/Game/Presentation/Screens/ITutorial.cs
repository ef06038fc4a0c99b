namespace Hollowmere.Presentation;

/// <summary>What leads a new player through the game.</summary>
public interface ITutorial
{
    bool IsTutorialActive();

    bool IsTutorialSequenceCompleted(string id);

    /// <summary>At once, or when the sequence that runs has ended.</summary>
    void ExecuteOrRegisterToTutorial(Action action);
}
