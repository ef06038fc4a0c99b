namespace Corvane.Common.Utils;

public static class ComponentExtensions
{
    public static void SetActive(this Component component, bool active) => component.Object.Active = active;

    /// <summary>Does nothing when the component is gone.</summary>
    public static void SetActiveSafe(this Component? component, bool active)
    {
        if (component.Alive()) component.SetActive(active);
    }

    public static Vector2 GetAnchoredPosition(this Component component) => component.Object.Rect?.AnchoredPosition ?? Vector2.Zero;
}
