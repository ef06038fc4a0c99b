namespace Engine;

/// <summary>A picture that the device holds. Whatever draws it refers to it by its number.</summary>
public class Texture : EngineObject
{
    public Texture(int id, Int2 size) => (Id, Size) = (id, size);

    public int Id { get; }
    public Int2 Size { get; }

    internal override void Leave()
    {
        if (!Gone) Host.Current.MachineDevice.DeleteTexture(Id);
        base.Leave();
    }
}
