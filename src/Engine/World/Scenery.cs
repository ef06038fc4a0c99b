using System.Runtime.InteropServices;

namespace Engine;

/// <summary>All that stands or moves in the world of a game, in as few batches as there are different things.</summary>
public sealed class Scenery
{
    readonly Dictionary<BatchKey, Batch> _byKey = [];
    readonly List<Batch> _batches = [];
    readonly List<Model> _started = [];
    bool _sorted = true;
    int _followed = -1;

    /// <summary>What hides comes before what is hidden: vehicles, then buildings, the ground last.</summary>
    public ReadOnlySpan<Batch> Batches => CollectionsMarshal.AsSpan(_batches);

    /// <summary>Grows when something that throws a shadow and stands still came, went or changed.</summary>
    public int StillVersion { get; private set; }

    internal Seat Add(in BatchKey key, in Instance instance, Model? model = null)
    {
        if (!_byKey.TryGetValue(key, out var batch)) batch = _byKey[key] = Join(key);
        Changed(batch);
        return batch.Add(instance, model);
    }

    internal void Remove(Seat seat)
    {
        var batch = seat.Batch;
        batch.Remove(seat);
        Changed(batch);
        if (!batch.Empty) return;
        _byKey.Remove(batch.Key);
        _batches.Remove(batch);
    }

    /// <summary>A batch that its owner fills.</summary>
    internal Batch Join(in BatchKey key)
    {
        var batch = new Batch(key);
        _batches.Add(batch);
        _sorted = false;
        return batch;
    }

    internal void Quit(Batch batch)
    {
        _batches.Remove(batch);
        Changed(batch);
    }

    internal void Changed(Batch batch)
    {
        if (!batch.Moves && batch.CastsShadow) StillVersion++;
    }

    /// <summary>Takes over, once a frame, what moved since the last one.</summary>
    internal void Follow(int frame)
    {
        if (_followed == frame) return;
        _followed = frame;
        foreach (var batch in _batches)
        {
            if (batch.Follow(_started)) Changed(batch);
        }
        foreach (var model in _started) model.Moves = true;
        _started.Clear();
        if (_sorted) return;
        _sorted = true;
        _batches.Sort(static (a, b) => Rank(a).CompareTo(Rank(b)));
    }

    static int Rank(Batch batch) => batch.Moves ? 0 : batch.CastsShadow ? 1 : 2;
}
