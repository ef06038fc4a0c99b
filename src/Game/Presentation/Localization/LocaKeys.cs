namespace Hollowmere.Presentation;

/// <summary>The keys of texts about goods and their production.</summary>
public static class LocaKeys
{
    public const string YouOwn = "GUI135";

    /// <summary>Says which level is needed. The argument is the level.</summary>
    public const string LevelXNeeded = "GLD039";
    public const string NotEnoughMaterials = "GUI051";
    public const string ProductionLineFull = "GUI058";

    /// <summary>The question whether to buy another slot of an event's factory, and the sentence that the player keeps the slot.</summary>
    public const string ProductionBuySlot = "GUI057", ProductionEventSlot = "factory.slot_stays";

    /// <summary>The question whether to buy another slot of any other factory.</summary>
    public const string ProductionSlotConfirmation = "GUI1262";
}
