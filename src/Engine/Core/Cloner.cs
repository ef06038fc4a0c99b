namespace Engine;

/// <summary>Copies object trees: what content can set is copied, references inside the tree are aimed at the copy.</summary>
static class Cloner
{
    public static T Clone<T>(T original, Transform? parent) where T : EngineObject => throw new NotSupportedException($"{typeof(T).Name} {original.Name} {parent}");
}
