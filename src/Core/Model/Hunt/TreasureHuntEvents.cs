namespace Hollowmere.Models.Hunt;

public static class TreasureHuntEvents
{
    public readonly record struct OnTreasureHuntCreated(int Id) : IEvent;
    public readonly record struct OnTreasureHuntActivated(int Id) : IEvent;
    public readonly record struct OnTreasureHuntDeactivated(int Id) : IEvent;
    public readonly record struct OnTreasureHuntChanged(int Id) : IEvent;
    public readonly record struct OnTreasureHuntMovedTo(int Id, int Spot, Int2 Position) : IEvent;
    public readonly record struct OnTreasureHuntSlotPurchased(int Id, int SlotId) : IEvent;
}

public static class TreasureHuntErrors
{
    public const int DoesNotExist = 4001;
    public const int SlotDoesNotExist = 4002;
    public const int CannotDepart = 4011;
    public const int NotEnoughFreeSlots = 4023;
    public const int CannotAssignCommodity = 4024;
    public const int CannotUnassignCommodity = 4025;
    public const int SlotAlreadyPurchased = 4026;
}
