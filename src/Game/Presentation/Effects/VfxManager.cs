namespace Hollowmere.Presentation;

/// <summary>Shows particle effects by the names of their templates: below any object, or at a place of the screen.</summary>
public sealed class VfxManager : ManagerBase
{
    readonly Dictionary<Particles, (Particles Prefab, IDisposable? Timer)> _activeVfx = [];
    VfxCanvasBehaviour? _overlayCanvas;

    IReadOnlyList<Particles> VfxPrefabs => field ??= Context.Assets.LoadPrefabGroup<Particles>("UI/Vfx");

    public void RegisterOverlayCanvas(VfxCanvasBehaviour overlayCanvas) => _overlayCanvas = overlayCanvas;

    /// <param name="vfxId">The name of its template.</param>
    /// <param name="lifeTime">
    /// In whole seconds: fractions are dropped, and less than one removes the effect at once. 0 keeps it until <see cref="DestroyVfx"/> is
    /// called.
    /// </param>
    public Particles CreateVfx(Transform parent, string vfxId, float lifeTime)
    {
        CleanUpBuffer();
        var prefab = GetPrefab(vfxId);
        var instance = Context.Pool.Retrieve(prefab, parent)!;
        _activeVfx.Add(instance, (prefab, lifeTime >= 1 ? TimedDestroy(instance, lifeTime) : null));
        if (lifeTime is > 0 and < 1) DestroyVfx(instance);
        else TryTransformVfxToUi(parent, instance);
        return instance;
    }

    public Particles CreateVfxOverlay(Vector2 position, string vfxId, float lifeTime)
    {
        if (!_overlayCanvas.Alive()) throw new InvalidOperationException("Please register an overlay canvas first to VfxManager");
        var instance = CreateVfx(_overlayCanvas.Transform, vfxId, lifeTime);
        instance.Transform.Position = new(position, 0);
        return instance;
    }

    public void DestroyVfx(Particles? vfxInstance)
    {
        if (vfxInstance == null || !_activeVfx.Remove(vfxInstance, out var active)) return;
        active.Timer?.Dispose();
        Context.Pool.Return(vfxInstance, active.Prefab);
    }

    public void DestroyAll()
    {
        foreach (var instance in _activeVfx.Keys.ToArray()) DestroyVfx(instance);
    }

    IDisposable? TimedDestroy(Particles vfx, float seconds) => Context.Scheduler!.ScheduleOnce(() => DestroyVfx(vfx), (int)seconds);

    Particles GetPrefab(string vfxId) => VfxPrefabs.FirstOrDefault(prefab => prefab.Name == vfxId)
        ?? throw new ArgumentException($"There was no particle system found named {vfxId} in the Resources/Vfx directory", nameof(vfxId));

    /// <summary>Forgets the effects that were destroyed together with their parents.</summary>
    void CleanUpBuffer()
    {
        foreach (var gone in _activeVfx.Keys.Where(static instance => !instance.Alive()).ToArray()) _activeVfx.Remove(gone);
    }

    static void TryTransformVfxToUi(Transform parent, Particles instance)
    {
        if (parent is not UiRect) return;
        instance.Transform.Position = parent.Position;
        List<Particles> all = [];
        instance.GetAllInChildren(all);
        foreach (var one in all)
            if (one.Get<UiParticles>() == null) one.Object.Add<UiParticles>();
    }
}

/// <summary>Registers its canvas as the one for effects at a position on the screen.</summary>
public sealed class VfxCanvasBehaviour : OrvelKestraBehavior<PresentationContext>
{
    protected override void WhenCreated() => Context.VfxManager.RegisterOverlayCanvas(this);
}

public sealed partial class PresentationContext
{
    public VfxManager VfxManager => GetManager<VfxManager>()!;
}
