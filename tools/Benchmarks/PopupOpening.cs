using Corvane.Common.Localization;
using Engine.Desktop;

namespace Hollowmere.Benchmarks;

/// <summary>Whether the player feels it when a popup opens over the town.</summary>
public sealed class PopupOpening : Topic
{
    readonly DesktopDevice _device = new("Benchmark");
    readonly Host _host;
    readonly Transform _canvas;

    public PopupOpening()
    {
        _host = new(_device, Path.Combine(AppContext.BaseDirectory, "content"));
        LocalizationProvider.SetActiveInstance(new KestraLocalization());
        var camera = new SceneObject("Camera").Add<Camera>();
        (camera.Transform.Position, camera.Transform.Euler) = (new(104.5f, 67, 74.7f), new(31, -123, 0));
        EngineObject.Clone(Assets.Load<SceneObject>("StationTown"));
        _canvas = new SceneObject().Add<Canvas>().Transform;
        EngineObject.Clone(Assets.Load<SceneObject>("HudDemo"), _canvas);
        Frame();
    }

    public override void Measure()
    {
        var first = EngineObject.Clone(Assets.Load<SceneObject>("KitDemo"), _canvas);     // as after the first minutes of a game
        for (int i = 0; i < 60; i++) Frame();
        EngineObject.Destroy(first);
        double[] frames = [.. Enumerable.Range(0, 60).Select(_ => Time(Frame).TotalMilliseconds).Order()];
        double opening = Time(() =>
        {
            EngineObject.Clone(Assets.Load<SceneObject>("DispatchDemo"), _canvas);
            Frame();
        }).TotalMilliseconds;
        Print("the frame in which a popup opens for the first time / a median frame", opening / frames[30], 3, $"{opening:N0} ms");
    }

    public override void Dispose()
    {
        _host.Dispose();
        base.Dispose();
    }

    void Frame()
    {
        Loop.Frame(1 / 60f);
        _device.Present();
    }
}
