namespace Hollowmere.Presentation;

/// <summary>Activates the sequence with which a new player begins: the child that is named in the game's settings.</summary>
public sealed class TutorialABTestBehaviour : OrvelKestraBehavior<PresentationContext>
{
    const string Module = "tutorial";

    [Wire] SceneObject? _eventTutorial;

    protected override void WhenCreated()
    {
        string? first = Context.Definitions.GetSetting(Module, "first_sequence").Value;
        foreach (var child in Transform)
            if (child.Name == first) child.Object.Active = true;
        if (_eventTutorial.Alive()) _eventTutorial.Active = Context.Definitions.GetSetting(Module, GameSettingKey.EventTutorial) > 0;
    }
}
