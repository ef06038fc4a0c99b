using System.Diagnostics.CodeAnalysis;

namespace Engine;

/// <summary>What lives in a game and can end before the code that holds it: scene objects, their components, assets.</summary>
public abstract class EngineObject
{
    static int _lastUid;

    public int Uid { get; } = Interlocked.Increment(ref _lastUid);

    public virtual string Name { get; set; } = "";

    internal bool Gone { get; set; }

    /// <summary>Takes the object away at the end of the frame (or later); until then it is alive.</summary>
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
    /// <summary>"Exists": neither absent nor destroyed.</summary>
    public static bool Alive([NotNullWhen(true)] this EngineObject? o) => o is { Gone: false };
}
