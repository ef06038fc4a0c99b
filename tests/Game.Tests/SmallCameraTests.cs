/*
 * Plays pointer and wheel input into a headless game and checks where the cameras of two small
 * scenes end up. The constructor installs a callback that hands _at, _wheel and _fingers to the
 * device, so a test steers by changing these fields and letting the game run. Make writes a scene
 * as content, loads it and returns the wanted component, and Hold plays a whole drag. Dispose ends
 * by checking that the content folder has collected no problems.
 */
using CameraControl;

namespace Hollowmere.GameTests;

/// <summary>Tests the cameras of small scenes, built from files like those of the content.</summary>
public sealed class SmallCameraTests : IDisposable
{
    readonly ContentFolder _content = new();
    readonly HeadlessGame _game;
    Vector2 _at = new(640, 200);
    float _wheel;
    int _fingers;

    public SmallCameraTests()
    {
        _game = _content.Game;
        // One finger is the left button, two are the right one. The wheel is cleared once it has
        // been read, so a value that a test sets counts for a single reading.
        _game.Device.Hands = input =>
        {
            (input.Pointer, input.Left, input.Right, input.Wheel) = (_at, _fingers == 1, _fingers == 2, new(0, _wheel));
            _wheel = 0;
        };
    }

    public void Dispose()
    {
        _content.Dispose();
        Assert.Empty(_content.Problems);
    }

    [Fact]
    public void Modules_move_zoom_and_turn_one_at_a_time()
    {
        var camera = Make<CameraControl.CameraController>("""
            <CameraControl.CameraController>
              <CameraControllerModuleMove id="Move" moveRangeMin="-50 0 -50" moveRangeMax="50 0 50" moveSmoothing="5">
                <CameraControllerModuleGesture id="Gesture" rotationRange="-40 40">
                  <Object id="RotateCameraHolder" rot="45 0 0">
                    <Object id="ZoomCameraHolder" pos="0 0 -50"><Camera /></Object>
                  </Object>
                </CameraControllerModuleGesture>
              </CameraControllerModuleMove>
            </CameraControl.CameraController>
            """);
        var place = camera.GetModuleByType<CameraControllerModuleMove>()!.Transform;
        _wheel = 4;
        _game.Run(2);
        Assert.Equal(0.25f, camera.GetZoomPercentage(), 0.01f);

        Hold(1, new(0, 60));
        Assert.InRange(place.Position.Z, -30, -1);                       // the ground follows the pointer
        camera.SetLockControl(true);
        // The same drag brought Z to -1 or below before, so a limit of 0.1 is tight enough to show
        // that the lock holds the place still.
        var before = place.Position;
        Hold(1, new(0, 60));
        Assert.InRange(Vector3.Distance(before, place.Position), 0, 0.1f);
        camera.SetLockControl(false);

        Hold(2, new(100, 0));
        // A way of 100 to the side gives 20 degrees, which is within the rotationRange, so the
        // limit does not distort the result.
        Assert.Equal(20, camera.GetModuleByType<CameraControllerModuleGesture>()!.Transform.LocalEuler.Y, 0.5f);
        camera.Focus(new(10, 0, 20));
        _game.Run(3);
        Assert.InRange(Vector3.Distance(new(10, 0, 20), place.Position), 0, 0.1f);
    }

    [Fact]
    public void A_drag_leads_around_an_object_and_a_pinch_looks_closer()
    {
        var scene = Make<PanToRotateCameraBehaviour>("""
            <Object>
              <PanToRotateCameraBehaviour cameraTarget="#Engine"
                  with="PanGestureBehaviour ZoomGestureBehaviour PinchToZoomCameraBehaviour VirtualCamera"
                  panGesture="#." PanToRotateCameraBehaviour.virtualCamera="#." PinchToZoomCameraBehaviour.virtualCamera="#."
                  zoomGesture="#." />
              <Object id="Engine" />
            </Object>
            """);
        _game.Run(0.1f);
        var before = scene.Transform.LocalPosition;
        Assert.Equal(8, before.Y, 0.01f);
        Hold(1, new(200, -50));
        Assert.True(Vector3.Distance(before, scene.Transform.LocalPosition) > 5);
        _wheel = 3;
        _game.Run(1);
        Assert.Equal(25, scene.Get<VirtualCamera>()!.Fov, 0.01f);
    }

    T Make<T>(string template) where T : Component
    {
        _content.Write("world/View.xml", template);
        var view = EngineObject.Clone(Assets.Load<SceneObject>("View"));
        _game.Run(0.1f);
        return view.GetInChildren<T>()!;
    }

    /// <summary>
    /// Presses at _at, moves by way in ten frames, releases and lets the camera settle for two
    /// seconds. A way of (0, 60) goes from Y 200 to 260 in steps of 6. The pointer returns after
    /// the release, so the way back is no drag and the next one starts from the same place.
    /// </summary>
    void Hold(int fingers, Vector2 way)
    {
        _fingers = fingers;
        _game.Run(0.05f);
        for (int i = 0; i < 10; i++)
        {
            _at += way / 10;
            _game.Run(1 / 60f);
        }
        _game.Run(0.1f);
        _fingers = 0;
        _game.Run(2);
        _at -= way;
        _game.Run(0.1f);
    }
}
