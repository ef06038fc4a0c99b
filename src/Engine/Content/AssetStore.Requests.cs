/*
 * Reads assets on worker threads and hands them over on the game's thread. Request shares one
 * entry and one read among those who ask for the same address, then queues the finishing work,
 * which FinishSome runs in small shares. Kinds that can't be read in the background go through
 * Later, missing remote files through After. Release counts the uses down and drops the entry
 * after the last.
 */
using System.Diagnostics;

namespace Engine;

/// <summary>Requests: assets are read in the background and finished in a small share of each frame.</summary>
sealed partial class AssetStore
{
    static readonly TimeSpan FrameShare = TimeSpan.FromMilliseconds(2);

    readonly Queue<Action> _finishing = new();

    public AssetRequest<T> Request<T>(string address) where T : EngineObject
    {
        address = Translated(address);
        if (_remote.Missing(address) is { } way) return After<T>(way, address);
        var kind = IsTemplate(typeof(T)) ? null : KindOf(typeof(T));
        if (kind is not { InBackground: true } || FileOf(kind, address) is not { } file) return Later<T>(address);
        var entry = EntryOf(kind, address);
        // A read under way is shared. After a failure Reading is null again, so the next request
        // starts a new one.
        if (entry.Asset == null) entry.Reading ??= Task.Run(() => kind.ReadFile(file, typeof(T)));
        var request = new AssetRequest<T>(() => Release(kind, address, entry));
        entry.Uses++;
        if (entry.Reading == null) request.Finish(entry.Asset as T, entry.Asset is T ? null : WrongKind<T>());
        else Loop.Await(entry.Reading.ContinueWith(read => Enqueue(() => Finish(kind, entry, read, request)), TaskScheduler.Default));
        return request;
    }

    /// <summary>
    /// Reads an asset on the game's thread, in the short time that each frame has for assets. This is for
    /// assets that are quick to read or need the engine for it.
    /// </summary>
    AssetRequest<T> Later<T>(string address) where T : EngineObject
    {
        // Nothing to release: Find keeps its entry for good, and templates have no entry.
        var request = new AssetRequest<T>(static () => { });
        Enqueue(() =>
        {
            var found = (T?)Find(typeof(T), address, out string problem);
            request.Finish(found, found == null ? new ContentException(problem) : null);
        });
        return request;
    }

    void Finish<T>(AssetKind kind, AssetEntry entry, Task<EngineObject> read, AssetRequest<T> request) where T : EngineObject
    {
        // Each request on a shared read comes here, but only the first stores and finishes the
        // asset. If Find has read it meanwhile, that asset stays and this result is dropped.
        if (entry.Asset == null && read.IsCompletedSuccessfully)
        {
            entry.Asset = read.Result;
            kind.FinishAny(entry.Asset);
        }
        entry.Reading = null;
        request.Finish(entry.Asset as T, entry.Asset is T ? null : read.Exception?.InnerException ?? WrongKind<T>());
    }

    static ContentException WrongKind<T>() => new($"This is no {typeof(T).Name}.");

    /// <summary>Requests an asset whose file must be downloaded first.</summary>
    AssetRequest<T> After<T>(Task way, string address) where T : EngineObject
    {
        AssetRequest<T>? inner = null;
        var request = new AssetRequest<T>(() => inner?.Release()) { Download = () => _remote.StatusOf(address) };
        Go();
        return request;

        // An async void method has no task to carry a failure, so the catch passes each one to the
        // request.
        async void Go()
        {
            try
            {
                await way;
                inner = Request<T>(address);
                request.Finish(await inner, null);
            }
            catch (Exception problem)
            {
                request.Finish(null, problem);
            }
        }
    }

    void Release(AssetKind kind, string address, AssetEntry entry)
    {
        if (--entry.Uses > 0 || entry.Kept) return;
        _entries.Remove((kind, address));
        entry.Asset?.Leave();
    }

    /// <summary>
    /// Continuations call this from worker threads, hence the lock.
    /// </summary>
    void Enqueue(Action work)
    {
        lock (_finishing) _finishing.Enqueue(work);
    }

    void FinishSome()
    {
        long start = Stopwatch.GetTimestamp();
        while (Next() is { } work)
        {
            work();
            // Checked after the work, so each call does at least one piece, even one that takes
            // longer than the share.
            if (Stopwatch.GetElapsedTime(start) > FrameShare) return;
        }
    }

    Action? Next()
    {
        // The lock covers only the dequeuing; workers can add more while a piece runs.
        lock (_finishing) return _finishing.TryDequeue(out var work) ? work : null;
    }
}
