namespace Engine;

/// <summary>
/// A picture that stands in the world and faces against the object's z axis, such as a film, a sign, or a canvas that draws into the
/// render target set as <see cref="Texture"/>.
/// </summary>
public sealed class Plate : Behaviour
{
    readonly Material _material = new("plate", "unlit") { Keywords = "BLEND" };
    Model? _model;

    /// <summary>The width and the height, in metres.</summary>
    [Wire]
    public Vector2 Size { get; set; } = new(4, 3);

    [Wire]
    public Texture? Texture { get; set { field = value; Show(); } }

    protected internal override void WhenCreated()
    {
        _model = Object.Add<Model>();
        _model.Shadows = false;
        _model.Material = _material;
        Show();
    }

    void Show()
    {
        if (_model == null) return;
        _material.SetTexture("_MainTex", Texture);
        _model.Mesh = new Mesh("plate", Quad());
    }

    /// <summary>
    /// Builds the rectangle. The texture coordinates are stored in the surface, as gloss and sway. A render
    /// target has its first row at the bottom.
    /// </summary>
    MeshBuilder Quad()
    {
        var mesh = new MeshBuilder();
        for (int corner = 0; corner < 4; corner++)
        {
            var at = new Vector2(corner is 1 or 2 ? 1 : 0, corner / 2);
            var place = new Vector3((at - new Vector2(0.5f)) * Size, 0);
            mesh.Add(place, -Vector3.UnitZ, new Ink(0xFFFFFF, Gloss: at.X, Sway: Texture is RenderTarget ? at.Y : 1 - at.Y));
        }
        mesh.Triangle(0, 1, 2);
        mesh.Triangle(0, 2, 3);
        return mesh;
    }
}
