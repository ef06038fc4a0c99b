namespace Corvane.Common.Utils;

/// <summary>Reads and sets material properties. Materials without the property stay as they are.</summary>
public static class MaterialUtils
{
    public static float GetMaterialValue(Material? material, string property, float defaultValue) =>
        Knows(material, property) ? material!.GetFloat(property) : defaultValue;

    public static void SetMaterialValue(Material? material, string property, float value)
    {
        if (Knows(material, property)) material!.SetFloat(property, value);
    }

    public static void SetMaterialValue(IEnumerable<Material?>? materials, string property, float value) =>
        Set(materials, property, material => material.SetFloat(property, value));

    public static void SetMaterialValue(IEnumerable<Material?>? materials, string property, Color color) =>
        Set(materials, property, material => material.SetColor(property, color));

    public static void SetMaterialValue(IEnumerable<Material?>? materials, string property, Texture? texture) =>
        Set(materials, property, material => material.SetTexture(property, texture));

    public static void SetMaterialValue(IEnumerable<Material?>? materials, string property, Vector3 position) =>
        Set(materials, property, material => material.SetVector(property, new(position, 0)));

    static void Set(IEnumerable<Material?>? materials, string property, Action<Material> set)
    {
        foreach (var material in materials ?? [])
            if (Knows(material, property)) set(material!);
    }

    static bool Knows(Material? material, string property) => material.Alive() && material.Has(property);
}
