namespace Engine;

/// <summary>A component that knows how a scene must fit together. The check of the content asks it.</summary>
public interface IChecked
{
    IEnumerable<Fault> FindFaults();
}

/// <summary>What is wrong, and with which object; the message names the line in which that is written.</summary>
public readonly record struct Fault(SceneObject At, string Text);
