namespace Hollowmere.DevTools;

/// <summary>Lists the vehicles of a train from its engine to its end.</summary>
public sealed class TestConvoyInfo : OrvelKestraBehavior<PresentationContext>
{
    [Wire] UiRect _vehicleList = null!;
    [Wire] TestSceneVehicleItemBehaviour _itemPrefab = null!;

    public void Clear() => Context.Pool.ReturnChildren(_itemPrefab, _vehicleList);
    public void AddLocomotive(string name, Action? onClick) => Add(name, onClick);
    public void AddWagon(string name, Action? onClick) => Add(name, onClick);

    void Add(string name, Action? onClick) => Context.Pool.Retrieve(_itemPrefab, _vehicleList)!.Init(name, onClick);
}

/// <summary>One vehicle of the train. Only those that can be removed have a button.</summary>
public sealed class TestSceneVehicleItemBehaviour : Behaviour
{
    [Wire] Text _title = null!;
    [Wire] Button _button = null!;

    public void Init(string title, Action? onClick)
    {
        _title.Value = title;
        _button.SetActive(onClick != null);
        _button.SetOnClickListener(() => onClick?.Invoke());
    }
}
