namespace Hollowmere.World;

/// <summary>
/// The look that a place or a season gives to everything with a certain shader. Its attributes are properties of the shader; those that are
/// left out keep their usual values.
/// </summary>
public abstract class MultiMaterialConfig(string shader) : Behaviour, IOpenAttributes
{
    public string Shader => shader;

    [Wire]
    public MaterialValues Values { get; private set; } = new();

    string? IOpenAttributes.Take(string name, string text) => Values.Take(shader, name, text);

    protected override void WhenEnabled() => Host.Current.Get<ActiveLooks>().Add(this);
    protected override void WhenDisabled() => Host.Current.Get<ActiveLooks>().Remove(this);
}

/// <summary>The look of everything that is solid.</summary>
public sealed class Qorin_VertexColor_Material_Config() : MultiMaterialConfig("world");

public sealed class Qorin_Water_Material_Config() : MultiMaterialConfig("water");

/// <summary>The looks that are active. The last one is shown, until it is taken off.</summary>
sealed class ActiveLooks
{
    readonly List<MultiMaterialConfig> _looks = [];

    public void Add(MultiMaterialConfig look)
    {
        _looks.Add(look);
        UpdateMaterials(look.Shader);
    }

    public void Remove(MultiMaterialConfig look)
    {
        _looks.Remove(look);
        UpdateMaterials(look.Shader);
    }

    void UpdateMaterials(string shader)
    {
        var look = _looks.FindLast(one => one.Shader == shader)?.Values;
        foreach (var material in SharedMaterialManager.Materials)
            if (material.Shader == shader) material.Look = look;
    }
}
