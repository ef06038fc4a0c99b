namespace Engine;

/// <summary>Finds what stands where in the world of the game of this thread.</summary>
public static class Space
{
    static CollisionWorld CollisionWorld => Host.Current.Get<CollisionWorld>();

    /// <summary>Finds the first thing that a ray meets. Zones let it pass.</summary>
    /// <param name="ray">Its direction has length 1.</param>
    /// <param name="furthest">How far it reaches.</param>
    /// <param name="layers">One bit for each layer that it sees.</param>
    public static bool Cast(Ray ray, out Hit hit, float furthest = float.MaxValue, int layers = -1) =>
        CollisionWorld.Cast(ray, out hit, furthest, layers);
}

/// <summary>All enabled colliders, and which of them are inside which zone.</summary>
sealed class CollisionWorld
{
    readonly List<Collider> _solid = [], _zones = [];
    readonly List<(Collider Zone, Collider Visitor)> _inside = [];
    readonly LoopState _loop = Host.Current.Loop;

    public CollisionWorld() => _loop.Space += Watch;

    public void Add(Collider one) => (one.Zone ? _zones : _solid).Add(one);

    /// <summary>Removes a collider. If it is inside a zone, it leaves that now, and is still intact when this is reported.</summary>
    public void Remove(Collider one)
    {
        _zones.Remove(one);
        _solid.Remove(one);
        for (int i = _inside.Count - 1; i >= 0; i--)
        {
            if (i < _inside.Count && (_inside[i].Zone == one || _inside[i].Visitor == one)) Leave(i);
        }
    }

    public bool Cast(in Ray ray, out Hit hit, float furthest, int layers)
    {
        hit = default;
        foreach (var one in _solid)
        {
            if ((layers >> one.Object.Layer & 1) == 0 || !one.Cast(ray, furthest, out var met)) continue;
            (hit, furthest) = (met, met.Distance);
        }
        return hit.Collider != null;
    }

    /// <summary>Reports what has entered or left a zone. Runs after every step.</summary>
    void Watch()
    {
        for (int i = _inside.Count - 1; i >= 0; i--)
        {
            if (i < _inside.Count && !_inside[i].Zone.Touches(_inside[i].Visitor)) Leave(i);
        }
        for (int i = 0; i < _zones.Count; i++)
        {
            for (int j = 0; j < _solid.Count && i < _zones.Count; j++)
            {
                var (zone, visitor) = (_zones[i], _solid[j]);
                if (visitor.ZoneVisitor == null || !zone.Touches(visitor) || _inside.Contains((zone, visitor))) continue;
                _inside.Add((zone, visitor));
                Tell(zone, visitor, entered: true);
            }
        }
    }

    void Leave(int index)
    {
        var (zone, visitor) = _inside[index];
        _inside.RemoveAt(index);
        Tell(zone, visitor, entered: false);
    }

    static void Tell(Collider zone, Collider visitor, bool entered)
    {
        Tell(zone.Object, visitor, entered);
        Tell(visitor.Object, zone, entered);
        if (visitor.ZoneVisitor.Alive() && visitor.ZoneVisitor.Object != visitor.Object) Tell(visitor.ZoneVisitor.Object, zone, entered);
    }

    static void Tell(SceneObject o, Collider other, bool entered)
    {
        for (int i = 0; i < o.Components.Count; i++)
        {
            if (o.Components[i] is not Behaviour { ActiveAndEnabled: true } b) continue;
            try
            {
                if (entered) b.WhenEntered(other); else b.WhenLeft(other);
            }
            catch (Exception problem)
            {
                Host.Report(b, problem);
            }
        }
    }
}
