namespace Engine;

/// <summary>A component that shows a material. Motions change the material's settings for the object of this component alone.</summary>
public interface IShaded
{
    Vector4 GetSetting(string name);
    void SetSetting(string name, Vector4 value);
}

/// <summary>Finds a property by the name that motions give it.</summary>
static class Bindings
{
    const string Material = "mat.", Group = "CanvasGroup", Scroll = "ScrollView";

    public static Binding Find(SceneObject o, string name) =>
        Search(o, name) ?? throw new FormatException($"'{o.Name}' has no '{name}' to move");

    static Binding? Search(SceneObject o, string name) => name switch
    {
        "pos" or "worldPos" or "rot" or "scale" => new TransformBinding(o.Transform, name),
        "size" when o.Rect != null => new TransformBinding(o.Transform, name),
        "alpha" when o.Rect != null => MemberBinding.Find(Part(o, Group), name),
        "scroll" => MemberBinding.Find(Part(o, Scroll), "normalizedPosition"),
        _ when name.StartsWith(Material, StringComparison.Ordinal) =>
            o.Get<IShaded>() is { } shaded ? new ShadeBinding(shaded, name[Material.Length..]) : null,
        _ => Member(o, name),
    };

    /// <summary>Finds a member by <c>Class.field</c>, or by the field's name alone on the first component that has it.</summary>
    static MemberBinding? Member(SceneObject o, string name)
    {
        int dot = name.LastIndexOf('.');
        foreach (var component in o.Components)
        {
            if (dot > 0 && component.GetType().Name != name[..dot]) continue;
            if (MemberBinding.Find(component, name[(dot + 1)..]) is { } found) return found;
        }
        return null;
    }

    static Component Part(SceneObject o, string type)
    {
        foreach (var component in o.Components)
        {
            if (component.GetType().Name == type && component.Alive()) return component;
        }
        return o.Add(ClassNames.Find(typeof(Component), type, out _) ?? throw new FormatException($"'{o.Name}' has no {type}"));
    }

    sealed class ShadeBinding(IShaded owner, string setting) : Binding
    {
        public override EngineObject Owner => (EngineObject)owner;
        public override int Count => 4;
        public override Vector4 Value { get => owner.GetSetting(setting); set => owner.SetSetting(setting, value); }
    }
}
