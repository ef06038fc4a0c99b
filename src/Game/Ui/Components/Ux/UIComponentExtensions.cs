namespace Corvane.Common.UxLibrary;

public static class UIComponentExtensions
{
    public static void ActivateObject(this Component component) => component.SetActive(true);
    public static void DeactivateObject(this Component component) => component.SetActive(false);
}
