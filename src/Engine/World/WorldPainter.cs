namespace Engine;

/// <summary>Shows the world through its cameras, one after the other, once a frame.</summary>
public sealed class WorldPainter
{
    /// <summary>
    /// How long it takes to cover the world with its blurred picture or to uncover it, in seconds. Popups, and what they hide
    /// on the screen, fade in the same time.
    /// </summary>
    public const float CoverTime = 0.13f;

    static readonly Vector3 DefaultSun = Vector3.Normalize(new(0.56f, 0.76f, -0.50f));

    readonly WorldState _state = Host.Current.Get<WorldState>();
    readonly WorldPicture _picture = new() { Scenery = Host.Current.Get<Scenery>() };
    readonly CameraBlend _blend = new();
    Batch? _puffs;
    Camera? _last, _frozen;
    bool _isSharp;
    float _cover;

    public WorldPainter()
    {
        Host.Current.Loop.Motions += () => _blend.Steer(_state.Virtual); // before the late pass, which asks where things are on the screen
        Host.Current.Loop.World += Draw;
    }

    static float Saturation => Host.Current.Get<WorldDefaults>().Material.GetFloat("_Saturation");

    /// <summary>How much was drawn in the last frame.</summary>
    public int DrawCalls { get; private set; }
    public int Triangles { get; private set; }

    /// <summary>
    /// To be called just before another place is shown, unless something covers the screen during the change. The present picture then
    /// fades into the new one, without being blurred.
    /// </summary>
    public void Leave()
    {
        if (_state.IsHidden || Camera.Main is not { } main) return;
        Freeze(main, main.Size, Host.Current.MachineDevice, FrozenLook.Sharp);
        _cover = 1;
    }

    void Draw()
    {
        (DrawCalls, Triangles) = (0, 0);
        if (_state.IsHidden) return;
        Terrain.BuildAll();
        Smoke();
        _picture.Scenery.Follow(Clock.Frame);
        var device = Host.Current.MachineDevice;
        for (int i = 0; i < _state.Cameras.Count; i++)
        {
            var camera = _state.Cameras[i];
            if (camera.Target != null || !device.SkipsFrame) Draw(camera, camera.Size, device);
        }
        ShowFrost(device);
    }

    void Draw(Camera camera, Int2 size, IDevice device)
    {
        Look(camera);
        _picture.Size = size;
        device.Draw(_picture);
        DrawCalls += _picture.DrawCalls;
        Triangles += _picture.Triangles;
    }

    /// <summary>
    /// When the main camera is disabled because something covers the world, a blurred picture of what it saw is shown, which saves the cost
    /// of drawing the world. The picture fades in, and out again when the camera is enabled. If the place changes behind the cover, the
    /// picture of the new place replaces that of the old one.
    /// </summary>
    void ShowFrost(IDevice device)
    {
        if (Camera.Main is { } main) (_last, _frozen) = (main, null);
        else if (_state.Covered is { } off && off.Alive()) _last = off;
        bool covered = Camera.Main == null && _last.Alive();
        _cover = Math.Clamp(_cover + (covered ? Clock.Delta : -Clock.Delta) / CoverTime, 0, 1);
        if (covered) Cover(_last!, device);
        if (_cover > 0) device.DrawFrozen(_cover);
    }

    void Cover(Camera camera, IDevice device)
    {
        if (_frozen != camera || _isSharp)
            Freeze(camera, WorldPicture.FrostSize(camera.Size), device, _frozen != null ? FrozenLook.FadingFrost : FrozenLook.Frost);
        if (_cover < 1 && !device.SkipsFrame) Draw(camera, camera.Size, device);
    }

    void Freeze(Camera camera, Int2 size, IDevice device, FrozenLook look)
    {
        Draw(camera, size, device);
        device.Freeze(size, look);
        (_frozen, _isSharp) = (camera, look == FrozenLook.Sharp);
    }

    void Smoke()
    {
        if (_state.Smokes.Count == 0 && _puffs == null) return;
        _puffs ??= _picture.Scenery.Join(new(Mesh.Find("puff"), Host.Current.Get<WorldDefaults>().Smoke, null, 0, false, true));
        _puffs.Clear();
        foreach (var smoke in _state.Smokes) smoke.AddPuffs(_puffs, (float)(Clock.Now % 3600));
    }

    void Look(Camera camera)
    {
        var sun = _state.Suns.Count > 0 ? _state.Suns[^1] : null;
        var place = camera.Transform;
        _picture.IsMain = camera == (Camera.Main ?? _last);
        _picture.Eye = place.Position;
        _picture.Forward = place.Forward;
        _picture.ViewProjection = camera.ViewProjection;
        _picture.Layers = camera.Layers;
        _picture.Target = camera.Target?.Id ?? 0;
        _picture.Distance = camera.GroundDistance;
        _picture.Time = (float)(Clock.Now % 3600);
        _picture.Sun = sun == null ? DefaultSun : -sun.Direction;
        _picture.SunLight = sun == null ? Light.Sunlight : sun.Color * sun.Intensity;
        _picture.Ambience = Ambience.Current;
        bool isOutdoors = camera.ClearColor == Camera.Haze;
        _picture.ClearColor = isOutdoors ? _picture.Ambience.Horizon(Saturation) : camera.ClearColor;
        _picture.Skybox = isOutdoors ? _picture.Ambience.Skybox : null;
    }
}

/// <summary>Carries the main camera from one virtual camera to the next.</summary>
sealed class CameraBlend
{
    VirtualCamera? _from;
    Vector3 _position;
    Quaternion _rotation;
    float _fov, _left, _length;

    public void Steer(List<VirtualCamera> all)
    {
        if (all.Count == 0 || Camera.Main is not { } camera) return;
        var to = all[^1];
        if (to != _from)
        {
            (_position, _rotation, _fov) = (camera.Transform.Position, camera.Transform.Rotation, camera.Fov);
            _left = _length = _from == null ? 0 : to.Blend;
            _from = to;
        }
        _left = MathF.Max(0, _left - Clock.Delta);
        float t = _length > 0 ? 1 - _left / _length : 1;
        t = t * t * (3 - 2 * t);
        camera.Transform.Position = Vector3.Lerp(_position, to.Transform.Position, t);
        camera.Transform.Rotation = Quaternion.Slerp(_rotation, to.Transform.Rotation, t);
        camera.Fov = _fov + (to.Fov - _fov) * t;
    }
}
