namespace Engine;

/// <summary>
/// Marks a component, such as a canvas, whose object and all objects below it have a <see cref="UiRect"/> as their transform.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class OnRectAttribute : Attribute;
