namespace Engine;

/// <summary>
/// The layers of <c>settings/layers.xml</c>, by which cameras, rays and lights select objects. An object is in layer 0 unless it says
/// otherwise.
/// </summary>
public sealed class Layers : DataAsset
{
    const string Address = "layers";

    [Wire] List<string> _names = [];

    public static int Index(string name)
    {
        var names = Assets.Find<Layers>(Address)?._names ?? [];
        int index = names.IndexOf(name);
        return index >= 0 ? index : throw new FormatException($"no layer is called '{name}'.{Suggestion.For(name, names)}");
    }

    /// <summary>Returns a mask with one bit set for each of the layers.</summary>
    public static int Mask(params ReadOnlySpan<string> names)
    {
        int mask = 0;
        foreach (string name in names) mask |= 1 << Index(name);
        return mask;
    }
}
