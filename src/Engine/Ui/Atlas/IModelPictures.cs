namespace Engine;

/// <summary>Draws models for the interface: so it shows what the world shows. A device with graphics is one of these too.</summary>
public interface IModelPictures
{
    /// <summary>
    /// A square picture of a model, 4 bytes a pixel, first row on top, colours multiplied by their alpha. No answer: there is no
    /// such model, or nothing to draw it with.
    /// </summary>
    byte[]? Draw(string model, int side);
}
