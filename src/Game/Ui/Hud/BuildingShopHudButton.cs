namespace Hollowmere.Ui;

/// <summary>
/// Leads to the shop for city buildings. The button bounces when a building has come into storage, also if that happened while it was
/// hidden.
/// </summary>
public sealed class BuildingShopHudButton : FeatureHudButton
{
    [Wire, Plays("Stored")] MotionGraph _rivu = null!;

    bool _animateMoveToInventory;

    protected override string PopupId => PopupIds.BuildingShop;

    protected override void OnClick() => Context.City.OpenBuildingShop(BuildingShopCategory.Shop, -1);

    protected override void WhenCreated()
    {
        base.WhenCreated();
        RegisterEvent<CityModelEvents.OnBuildingMovedToInventory>(OnBuildingMovedToInventory);
        RegisterEvent<ItemAnimationEvents.OnFinished>(OnItemLanded);
    }

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        if (_animateMoveToInventory) _rivu.Send("Stored");
        _animateMoveToInventory = false;
    }

    void OnBuildingMovedToInventory(CityModelEvents.OnBuildingMovedToInventory e) => _animateMoveToInventory = !Object.ActiveInTree;

    void OnItemLanded(ItemAnimationEvents.OnFinished e)
    {
        if (e.Data.Item.Id == ItemCategory.CityBuilding && Object.ActiveInTree) _rivu.Send("Stored");
    }
}
