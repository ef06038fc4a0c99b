namespace Manager;

/// <summary>Answers questions about the pointer for the repair yard and its cameras.</summary>
public static class InputManager
{
    public static bool IsTouchJustBegan() => Pointer.Began;
    public static bool IsTouchOverUi() => IsTouchJustBegan() && IsPointerOverUi();
    public static bool IsPointerOverUi() => Pointer.OverInterface;
}
