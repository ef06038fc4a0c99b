using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Everything that stands or moves in the world, in as few batches as possible.</summary>
public sealed class Scenery
{
    readonly Dictionary<BatchKey, Batch> _byKey = [];
    readonly List<Batch> _batches = [];
    readonly List<Model> _started = [];
    bool _sorted = true;
    int _followed = -1;

    /// <summary>
    /// The batches in the order in which they are drawn. What hides other things comes first: vehicles, then buildings, the ground last.
    /// </summary>
    public ReadOnlySpan<Batch> Batches => CollectionsMarshal.AsSpan(_batches);

    /// <summary>Increases when something that stands still and casts a shadow was added, removed or changed.</summary>
    public int StaticVersion { get; private set; }

    internal Seat Add(in BatchKey key, in Instance instance, Model? model = null)
    {
        var batch = Find(key);
        Changed(batch);
        return batch.Add(instance, model);
    }

    internal Batch Add(in BatchKey key, StandingCopies copies)
    {
        var batch = Find(key);
        batch.Add(copies);
        Changed(batch);
        return batch;
    }

    internal void Remove(Seat seat)
    {
        var batch = seat.Batch;
        batch.Remove(seat);
        RemoveIfEmpty(batch);
    }

    internal void Remove(Batch batch, StandingCopies copies)
    {
        batch.Remove(copies);
        RemoveIfEmpty(batch);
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
        if (!batch.Moves && batch.CastsShadow) StaticVersion++;
    }

    /// <summary>Updates everything that has moved since the last frame. Does nothing if it was already called in this frame.</summary>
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
        Sort();
    }

    /// <summary>Sorts by insertion, which keeps the order of equal batches: of translucent things, the last one is on top.</summary>
    void Sort()
    {
        for (int i = 1; i < _batches.Count; i++)
        {
            var batch = _batches[i];
            int place = i;
            for (; place > 0 && Rank(_batches[place - 1]) > Rank(batch); place--) _batches[place] = _batches[place - 1];
            _batches[place] = batch;
        }
    }

    Batch Find(in BatchKey key) => _byKey.TryGetValue(key, out var batch) ? batch : _byKey[key] = Join(key);

    void RemoveIfEmpty(Batch batch)
    {
        Changed(batch);
        if (!batch.Empty) return;
        _byKey.Remove(batch.Key);
        _batches.Remove(batch);
    }

    static int Rank(Batch batch) => batch.Moves ? 0 : batch.CastsShadow ? 1 : 2;
}
