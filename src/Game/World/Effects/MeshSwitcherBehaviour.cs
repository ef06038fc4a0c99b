namespace Hollowmere.World;

/// <summary>
/// Shows one of several looks of something, by its index. Depending on the mode, the looks before or after it are shown as well.
/// </summary>
public sealed class MeshSwitcherBehaviour : Behaviour, IMeshSwitcher
{
    public enum SwitchMode { Switch, Additive, Subtractive }

    [Wire]
    public SwitchMode Mode { get; private set; }

    /// <summary>The object for each look. The same object can stand for several looks.</summary>
    [Wire]
    public List<SceneObject> Meshes { get; private set; } = [];

    /// <summary>The index of the look that is shown; -1 before the first one.</summary>
    public int Index { get; private set; } = -1;

    /// <summary>Shows a look. Indexes beyond the ends show the first or the last one. Returns false if there is nothing to show.</summary>
    public bool SelectMesh(int index)
    {
        index = Clamp(index);
        SceneObject? shown = null;
        for (int i = 0; i < Meshes.Count; i++)
        {
            if (!Meshes[i].Alive()) continue;
            if (IsShown(i, index)) (shown = Meshes[i]).Active = true;
            else if (Meshes[i] != shown) Meshes[i].Active = false;
        }
        if (shown != null) Index = index;
        return shown != null;
    }

    /// <summary>Whether selecting this look would make a visible difference.</summary>
    public bool WillSwitchMesh(int index)
    {
        index = Clamp(index);
        int last = Meshes.Count - 1;
        while (last >= 0 && !(IsShown(last, index) && Meshes[last].Alive())) last--;
        return last >= 0 && !Meshes[last].Active;
    }

    int Clamp(int index) => Math.Max(0, Math.Min(index, Meshes.Count - 1));

    bool IsShown(int at, int index) => Mode switch
    {
        SwitchMode.Additive => at <= index,
        SwitchMode.Subtractive => at >= index,
        _ => at == index,
    };
}
