namespace Hollowmere.World;

/// <summary>Shows a place as it will be when all its jobs are done, while the player chooses its look.</summary>
public sealed class LocationSkinPreviewBehaviour : Behaviour
{
    readonly List<(MeshSwitcherBehaviour Switcher, int InitIndex)> _switcherData = [];

    LocationSkinSwitcherBehaviour Skins => Get<LocationSkinSwitcherBehaviour>()!;

    public void Init()
    {
        using var loan = ListPool<MeshSwitcherBehaviour>.Get(out var switchers);
        GetInParents<LocalMapLocationBehaviour>()!.GetAllInChildren(switchers);
        _switcherData.AddRange(switchers.Select(static one => (one, one.Index)));
        foreach (var one in switchers) one.SelectMesh(int.MaxValue);
    }

    public void Select(int skinId) => Skins.Show(skinId);

    /// <summary>Shows the place as it is now.</summary>
    public void Clear()
    {
        foreach (var (switcher, index) in _switcherData) switcher.SelectMesh(index);
        _switcherData.Clear();
        Skins.CheckLocationSkin();
    }
}
