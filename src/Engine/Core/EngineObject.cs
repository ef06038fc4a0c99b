using System.Diagnostics.CodeAnalysis;

namespace Engine;

/// <summary>A part of a game that can be destroyed while code still refers to it: a scene object, a component or an asset.</summary>
public abstract class EngineObject
{
    static int _lastUid;

    public int Uid { get; } = Interlocked.Increment(ref _lastUid);

    public virtual string Name { get; set; } = "";

    internal bool Gone { get; set; }

    /// <summary>Destroys the object at the end of this frame, or some seconds later. Until then, the object is alive.</summary>
    public static void Destroy(EngineObject? o, float after = 0)
    {
        if (o.Alive()) Host.Current.Loop.DestroyLater(o, after);
    }

    /// <summary>
    /// Copies a material, a data asset, or an object with all below it. The object may also be given by one of its components.
    /// </summary>
    public static T Clone<T>(T original, Transform? parent = null) where T : EngineObject => Cloner.Clone(original, parent);

    /// <summary>Called once, when the object leaves the game.</summary>
    internal virtual void Leave() => Gone = true;

    public override string ToString() => $"{Name} ({GetType().Name})";
}

public static class EngineObjectExtensions
{
    /// <summary>Whether the object exists: it is neither null nor destroyed.</summary>
    public static bool Alive([NotNullWhen(true)] this EngineObject? o) => o is { Gone: false };
}
