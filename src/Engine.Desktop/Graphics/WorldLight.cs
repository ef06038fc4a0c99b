namespace Engine.Desktop;

/// <summary>The maps from which the shaders of solids and water read how much light of the sun and the sky reaches a point.</summary>
readonly record struct WorldLight(uint Shadows, Matrix4x4 ShadowMatrix, uint Canopy, Vector4 CanopyArea, float Darkness)
{
    public void Apply(ShaderProgram shader, WorldPicture world)
    {
        var air = world.Ambience;
        shader.Set("viewProjection", world.ViewProjection);
        shader.Set("sun", world.Sun);
        shader.Set("sunlight", world.SunLight);
        shader.Set("skylight", air.Sky);
        shader.Set("bounce", air.Bounce);
        shader.Set("horizon", air.FogColor);
        shader.Set("eye", world.Eye);
        shader.Set("haze", new Vector4(world.Distance, 1 / (world.Distance * air.Clearness + 80), air.FogAmount, air.MapRadius));
        shader.Set("shadowMatrix", ShadowMatrix);
        shader.SetTexture("shadowMap", 1, Shadows);
        shader.SetTexture("canopy", 2, Canopy);
        shader.Set("canopyArea", CanopyArea);
        shader.Set("darkness", Darkness);
    }
}
