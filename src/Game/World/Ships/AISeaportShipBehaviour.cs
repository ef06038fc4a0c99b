namespace Hollowmere.World;

/// <summary>A ship that brings a contract. Until the ship leaves, its position follows from the server's time alone.</summary>
public sealed class AISeaportShipBehaviour : BuildingBaseBehaviour
{
    public enum State { WaitingForArrival, SailingToDock, Docked, SailingToDespawn, Final }

    const float ShipDespawnSailDelay = 4;

    /// <summary>The share of its voyage in which a ship is already parallel to the quay.</summary>
    const float AlongsideShare = 0.35f;

    const float WavesFrontRearFrequency = 1.9f, WavesFrontRearAmplitude = 0.04f;
    const float WavesLeftRightFrequency = 1.3f, WavesLeftRightAmplitude = 0.08f;

    [Wire] Model _hull = null!;
    [Wire] AudioSource _horn = null!;
    [Wire] SceneObject _wake = null!;
    [Wire] public SceneObject CargoOn { get; private set; } = null!;
    [Wire] Transform _markerLocation = null!;

    /// <summary>Seconds between the open sea and the dock.</summary>
    [Wire] float _sailingTime = 12;

    /// <summary>The shortest and the longest ship that suits the berth. Other models are scaled to these lengths.</summary>
    [Wire] Vector2 _lengths = new(18, 34);

    /// <summary>How far the curve reaches along the quay.</summary>
    [Wire] float _turningRoom = 12;

    SeaportPathBehaviour _path = null!;
    double _leavesAt;

    /// <summary>
    /// Whether the ship is one of those that come to the dock all year round. The others belong to an event, which shows them itself.
    /// </summary>
    public bool IsCaller => Data.Definition!.ContractList.Category == ContractListCategory.ShipLoop;

    public ContractData Data { get; private set; } = null!;
    public State Voyage { get; private set; }

    /// <summary>Whether the ship has left, so that it can be removed.</summary>
    public bool IsFinalState => Voyage == State.Final;
    public bool IsDespawning => Voyage is State.SailingToDespawn or State.Final;

    /// <summary>Whether the ship's contract is done or has expired, or another contract has taken its slot.</summary>
    bool IsOver => !Context.GetModel<IContractModel>().TryGet(Data.Id, out var held) || held != Data || Data.IsAway()
        || !Data.IsValid(Context.ServerTime);

    /// <summary>Whether the ship sails backwards when it leaves, since the sea is behind it.</summary>
    bool LeavesAstern => Vector3.Dot(_path.DespawnPoint.Position - _path.DockPoint.Position, _path.DockPoint.Forward) < 0;

    public void Init(ContractData data, SeaportPathBehaviour path)
    {
        (Data, _path) = (data, path);
        string asset = data.Definition!.AssetNameRaw;
        if (Assets.Find<Mesh>(asset) is { } own) _hull.Mesh = own;
        else Log.Error("Failed to instantiate contract: " + asset, "Addressables");         // the ship keeps the hull of its template
        float length = _hull.Mesh!.Bounds.Size.Z;
        _hull.Transform.LocalScale = new Vector3(Math.Clamp(length, _lengths.X, _lengths.Y) / length);
        CargoOn.Active = false;
        EveryFrame();
    }

    public void OnShipClicked()
    {
        if (!IsDespawning) Context.ScreenNavigator.NavigateToShip(Data, Data.Definition!.ContractList.Category);
    }

    protected override void BuildingClickAction() => OnShipClicked();

    protected override void EveryFrame()
    {
        if (!IsDespawning && IsOver) CastOff();
        if (IsDespawning) SailAway((float)(Clock.Now - _leavesAt) / _sailingTime);
        else SailIn((float)(Context.ServerTime - Data.UsableFrom.GetValueOrDefault()).TotalSeconds / _sailingTime);
    }

    protected override void WhenCreated() => RegisterEvent<ContractEvents.OnContractAccepted>(OnShipContractAccepted);
    protected override void WhenDestroyed() => Context.Markers.Remove(_markerLocation);

    void SailIn(float share)
    {
        _hull.Object.Active = share >= 0;
        var voyage = share < 0 ? State.WaitingForArrival : share < 1 ? State.SailingToDock : State.Docked;
        _wake.Active = voyage == State.SailingToDock;
        if (voyage == State.Docked && Voyage != State.Docked && IsCaller)
            Context.Markers.Create<ShipMarker>(_markerLocation)?.Init(Data, OnShipClicked);
        if (voyage == State.SailingToDock && Voyage != voyage) _horn.Play();
        Voyage = voyage;
        Place(_path.SpawnPoint, 1 - Math.Clamp(share, 0, 1), arrives: true);
    }

    void CastOff()
    {
        (Voyage, _leavesAt) = (State.SailingToDespawn, Clock.Now + ShipDespawnSailDelay);
        Context.Markers.Remove(_markerLocation);
    }

    void SailAway(float share)
    {
        _wake.Active = share > 0 && !LeavesAstern;
        if (share >= 1 || !_hull.Object.Active) Voyage = State.Final;
        else Place(_path.DespawnPoint, MathF.Max(share, 0), arrives: false);
    }

    /// <summary>
    /// Places the ship on a curve that ends along the quay. It turns before it comes near, so that neither bow nor stern touch the quay.
    /// </summary>
    void Place(Transform sea, float share, bool arrives)
    {
        var (dock, ahead) = (_path.DockPoint.Position, _path.DockPoint.Forward);
        bool isBehind = arrives || LeavesAstern;
        var bend = dock + ahead * (isBehind ? -_turningRoom : _turningRoom);
        Transform.Position = At(share).Position;
        var way = At(MathF.Max(share - AlongsideShare, 0) / (1 - AlongsideShare)).Way;
        ApplyWaves(Vector3.Normalize(isBehind ? -way : way));

        (Vector3 Position, Vector3 Way) At(float share)
        {
            Vector3 near = Vector3.Lerp(dock, bend, share * share), far = Vector3.Lerp(bend, sea.Position, share * share);
            return (Vector3.Lerp(near, far, share * share), far - near);
        }
    }

    void ApplyWaves(Vector3 heading)
    {
        float time = (float)(Clock.Now % 3600);
        var right = Vector3.Cross(Vector3.UnitY, heading);
        Transform.Rotation = Angles.Look(
            heading with { Y = WavesFrontRearAmplitude * MathF.Sin(WavesFrontRearFrequency * time) },
            Vector3.UnitY + right * WavesLeftRightAmplitude * MathF.Sin(WavesLeftRightFrequency * time));
    }

    void OnShipContractAccepted(ContractEvents.OnContractAccepted e) => CargoOn.Active |= e.ContractId == Data.Id && IsOver;
}
