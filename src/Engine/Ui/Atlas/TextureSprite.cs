namespace Engine;

/// <summary>A texture as it is, such as what a camera draws.</summary>
public sealed class TextureSprite(Texture texture) : Sprite
{
    /// <summary>What was drawn into a texture has its first row below.</summary>
    readonly Rect _whole = texture is RenderTarget ? new(0, 1, 1, -1) : new(0, 0, 1, 1);

    public override Vector2 Size => texture.Size;
    internal override bool Opaque => true;

    public override void Draw(UiMesh mesh, Rect box, Color color, SpriteLook look = default)
    {
        var part = look.Part ?? new(0, 0, 1, 1);
        var shown = new Rect(_whole.Min + part.Min * _whole.Size, part.Size * _whole.Size);
        float corner = MathF.Min(look.Corner, MathF.Min(box.Width, box.Height) / 2);
        mesh.Picture(box, shown, texture.Id, color, look.Bottom ?? color, corner > 0 ? box : null, corner, look.Effect);
    }
}
