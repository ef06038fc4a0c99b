namespace Engine;

/// <summary>A picture that the device holds. Its number is what draws name it by.</summary>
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
