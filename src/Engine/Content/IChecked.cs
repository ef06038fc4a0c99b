namespace Engine;

/// <summary>A component that can check whether the scene around it fits together. The content check calls it.</summary>
public interface IChecked
{
    IEnumerable<Fault> FindFaults();
}

/// <summary>What is wrong, and with which object. The message names the line in which that object is written.</summary>
public readonly record struct Fault(SceneObject At, string Text);
