namespace Engine;

/// <summary>Marks a component, such as a canvas, from which on down objects have a rectangle in place of a place in the world.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class OnRectAttribute : Attribute;
