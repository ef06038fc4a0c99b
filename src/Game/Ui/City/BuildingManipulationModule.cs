using MathUtils = Corvane.MathUtils;

namespace Hollowmere.Ui;

/// <summary>Turns a building, moves it, or puts it into the inventory.</summary>
public sealed class BuildingManipulationModule : OrvelKestraBehavior<PresentationContext>
{
    const int Turn = 270, FullTurn = 360;

    [Wire] Button _moveToInventoryButton = null!, _rotationButton = null!, _editPositionButton = null!;

    CityPresenterBehaviour City => Context.City.ActiveBehaviour!;

    public void Init(CityLoopBuildingData data, Action onEditPosition)
    {
        _rotationButton.SetOnClickListener(() => Rotate(data));
        _editPositionButton.SetOnClickListener(onEditPosition);
        _moveToInventoryButton.SetActive(Context.City.IsUnlocked && data.UpgradeTask == null);
        _moveToInventoryButton.SetOnClickListener(() => MoveToInventory(data));
    }

    void Rotate(CityLoopBuildingData building)
    {
        if (!City.IsCityBuildingBehaviourPlayingAnyAnimation(building.InstanceId))
            Context.ProcessCommand(new ChangeBuildingRotationData(building.InstanceId, (building.Rotation + Turn) % FullTurn));
    }

    void MoveToInventory(CityLoopBuildingData building)
    {
        if (building.UpgradeTask != null || City.IsCityBuildingBehaviourPlayingAnyAnimation(building.InstanceId)) return;
        Context.ProcessCommand(new MoveBuildingToStashData(building.InstanceId));
        Context.ItemAnimator.AnimateCollect(
            new Item(ItemCategory.CityBuilding, building.Definition.Id, 1, 0), OnScreen(building.ParcelNumber));
        Context.Notifications.ShowTranslated("city.stored");
    }

    Vector3 OnScreen(int parcelNumber) =>
        City.GetParcelTransform(parcelNumber) is { } parcel && Camera.Main?.ToScreen(parcel.Position) is { } at
            ? at with { Z = 0 }
            : MathUtils.ScreenCenter;
}
