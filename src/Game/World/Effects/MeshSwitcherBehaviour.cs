namespace Hollowmere.World;

/// <summary>Shows one of several looks by its index; depending on the mode, also those before it or after it.</summary>
public sealed class MeshSwitcherBehaviour : Behaviour, IMeshSwitcher
{
    public enum SwitchMode { Switch, Additive, Subtractive }

    [Wire]
    public SwitchMode Mode { get; private set; }

    [Wire]
    public List<SceneObject> Meshes { get; private set; } = [];

    /// <summary>-1 until something was shown.</summary>
    public int Index { get; private set; } = -1;

    /// <summary>Shows a look. Indexes beyond the ends show the first or the last one. Returns false if there are no looks.</summary>
    public bool SelectMesh(int index)
    {
        if (Meshes.Count == 0) return false;
        index = Math.Clamp(index, 0, Meshes.Count - 1);
        for (int i = 0; i < Meshes.Count; i++) Meshes[i].Active = IsShown(i, index);
        Index = index;
        return true;
    }

    /// <summary>Whether selecting this look would make a visible difference.</summary>
    public bool WillSwitchMesh(int index)
    {
        if (Meshes.Count == 0) return false;
        int last = Mode == SwitchMode.Subtractive ? Meshes.Count - 1 : Math.Clamp(index, 0, Meshes.Count - 1);
        return !Meshes[last].Active;
    }

    bool IsShown(int at, int index) => Mode switch
    {
        SwitchMode.Additive => at <= index,
        SwitchMode.Subtractive => at >= index,
        _ => at == index,
    };
}
