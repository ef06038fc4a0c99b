namespace Hollowmere.Ui;

/// <summary>To the shop for city buildings. It shows when one has gone into storage, also when that happened while it was hidden.</summary>
public sealed class BuildingShopHudButton : FeatureHudButton
{
    [Wire, Plays("Stored")] MotionGraph? _rivu;

    bool _animateMoveToInventory;

    protected override string PopupId => PopupIds.BuildingShop;

    protected override void OnClick() => Context.City.OpenBuildingShop(BuildingShopCategory.Shop, -1);

    protected override void WhenCreated()
    {
        base.WhenCreated();
        RegisterEvent<CityModelEvents.OnBuildingMovedToInventory>(OnBuildingMovedToInventory);
    }

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        if (_animateMoveToInventory) _rivu?.Send("Stored");
        _animateMoveToInventory = false;
    }

    void OnBuildingMovedToInventory(CityModelEvents.OnBuildingMovedToInventory e) => _animateMoveToInventory = true;
}
