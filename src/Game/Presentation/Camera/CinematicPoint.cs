namespace Hollowmere.Presentation;

/// <summary>Shows the stages of something in the world, one at a time.</summary>
public interface IMeshSwitcher
{
    /// <summary>Shows a stage. Returns whether another mesh is shown now.</summary>
    bool SelectMesh(int index);

    bool WillSwitchMesh(int index);
}

public interface IParticleSwitcher
{
    void SelectParticle(int index);
}

/// <summary>The order of a tour: the most important points come first.</summary>
public sealed class CinematicPointComparer : IComparer<CinematicPoint>
{
    public static CinematicPointComparer Comparer { get; } = new();

    public int Compare(CinematicPoint? lhs, CinematicPoint? rhs) =>
        lhs == rhs ? 0 : rhs == null ? 1 : lhs == null ? -1 : rhs.Priority.CompareTo(lhs.Priority);
}

/// <summary>An object in the world whose changes are shown to the player: a tour of the camera goes there first.</summary>
public sealed class CinematicPoint : OrvelKestraBehavior<PresentationContext>, IPoolable
{
    [Wire] Transform? _cameraTarget;

    /// <summary>
    /// The camera's target for each stage, used instead of the single target. Stages beyond the end of the list use its last target.
    /// </summary>
    [Wire] List<Transform> _cameraTargets = [];
    [Wire] AudioClip? _audioClip;
    int _index;

    [Wire] public List<IMeshSwitcher> MeshSwitchers { get; set; } = [];
    [Wire] public IMeshSwitcher? MeshSwitcher { get; set; }
    [Wire] public IParticleSwitcher? ParticleSwither { get; set; }

    /// <summary>Higher ones come first in a tour.</summary>
    [Wire] public int Priority { get; set; }
    [Wire] public float PauseForSeconds { get; set; } = 2;
    [Wire] public float MeshSwitcherDelay { get; set; }
    [Wire] public float CameraDistance { get; set; } = 100;
    [Wire] public bool SkipCamera { get; set; }
    [Wire] public bool PlayCinematicIfNoMeshChanged { get; set; }
    [Wire] public bool PlayFXIfNoMeshChanged { get; set; }
    [Wire] public bool ShakeCamera { get; set; }
    [Wire] public Curve ShakeCurve { get; set; } = Curve.Linear;
    [Wire] public Vector3 ShakeAmplitude { get; set; }
    [Wire, LocaKey] public string? HeaderLocaKey { get; set; }
    [Wire, LocaKey] public string? MessageLocaKey { get; set; }

    public Transform CameraTarget
    {
        get => _cameraTargets.Count > 0 ? _cameraTargets[Math.Clamp(_index, 0, _cameraTargets.Count - 1)] : _cameraTarget ?? Transform;
        set => _cameraTarget = value;
    }

    public bool HasLocaKeys() => !string.IsNullOrEmpty(HeaderLocaKey) || !string.IsNullOrEmpty(MessageLocaKey);
    public bool HasMeshSwitchers() => MeshSwitcher != null || MeshSwitchers.Count > 0;

    /// <summary>Shows a stage: at once, or when the camera's next tour comes by.</summary>
    public void Play(int index, bool waitForCamera)
    {
        _index = index;
        if (!waitForCamera || SkipCamera) UpdateMeshes();
        else if (PlayCinematicIfNoMeshChanged || !HasMeshSwitchers() || WillSwitchMesh(index)) AddToCameraQueueAndPlay();
    }

    public void AddToCameraQueueAndPlay()
    {
        CinematicCamera.AddPoint(this);
        if (!CinematicCamera.IsPlaying) CinematicCamera.Play();
    }

    public void SetLocaKeys(string? headerLocaKey, string? messageLocaKey) =>
        (HeaderLocaKey, MessageLocaKey) = (headerLocaKey, messageLocaKey);

    public bool WillSwitchMesh(int index) =>
        MeshSwitchers.Count > 0 ? MeshSwitchers.Exists(one => one.WillSwitchMesh(index)) : MeshSwitcher?.WillSwitchMesh(index) == true;

    /// <summary>
    /// Shows the current stage. Returns whether something looks different now, which is always the case if there are no meshes to switch.
    /// </summary>
    public bool UpdateMeshes()
    {
        bool changes = !HasMeshSwitchers() || WillSwitchMesh(_index);
        ShowMesh();
        return changes;
    }

    public void ShowMesh()
    {
        MeshSwitcher?.SelectMesh(_index);
        foreach (var switcher in MeshSwitchers) switcher.SelectMesh(_index);
    }

    public void ShowFX()
    {
        if (PlayFXIfNoMeshChanged || WillSwitchMesh(_index)) PlayFX();
    }

    /// <summary>Called by animations of the object that show its change themselves.</summary>
    public void OnPointShown()
    {
        if (UpdateMeshes() || PlayFXIfNoMeshChanged) PlayFX();
    }

    public void OnRetrieveFromPool() { }
    public void OnReturnToPool() => CinematicCamera.RemovePoint(this);

    void PlayFX()
    {
        ParticleSwither?.SelectParticle(_index);
        if (_audioClip != null) Context.Sounds.PlayAudioClip(_audioClip);
    }
}
