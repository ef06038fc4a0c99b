namespace Utils;

/// <summary>Lets the clouds drift around the sky.</summary>
public sealed class Light_RotateSkybox : Behaviour
{
    /// <summary>In degrees a second.</summary>
    [Wire] float _rotationSpeed = -2;

    protected override void EveryFrame()
    {
        if (Ambience.Current.Skybox is { } sky)
            sky.SetFloat("_Rotation", (sky.GetFloat("_Rotation") + Clock.Delta * _rotationSpeed) % 360);
    }
}
