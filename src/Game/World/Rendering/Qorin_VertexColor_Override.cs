namespace Hollowmere.World;

/// <summary>Multiplies the colours of the model beside it, and of no other that looks alike: for weathered things.</summary>
public sealed class Qorin_VertexColor_Override : Behaviour
{
    [Wire] Color _vertexColorMultiply = Color.White;

    protected override void WhenEnabled() => Get<Model>()!.Tint = _vertexColorMultiply;
}
