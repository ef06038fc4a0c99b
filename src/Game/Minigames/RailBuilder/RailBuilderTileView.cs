namespace Hollowmere.Minigames;

/// <summary>What a piece of the board shows, and where it lies.</summary>
/// <param name="Id">The index of the piece's cell.</param>
/// <param name="Position">The position on the board, in metres.</param>
/// <param name="Rotation">The number of quarter turns, clockwise.</param>
public readonly record struct RailBuilderTileParameters(
    int Id, TileCategory Category, Vector3 Position, int Rotation, Action<RailBuilderTileView> OnClicked);

/// <summary>
/// One piece of the board. Its track lights up in one colour while it is connected to the start, and in another while it is only connected
/// to the finish.
/// </summary>
public sealed class RailBuilderTileView : OrvelKestraBehavior<PresentationContext>, IPointerClick, IPointerEnter, IPointerExit
{
    public const float TurnTime = 0.25f;

    const float HopHeight = 2.2f, WaveStep = 0.06f, RiseTime = 0.35f, LightTime = 0.2f;

    [Wire] Transform _body = null!;
    [Wire] Model _plate = null!;
    [Wire] Model? _track;

    /// <summary>The two colours of the grass, which alternate as on a chessboard.</summary>
    [Wire] Color _grass, _otherGrass;

    [Wire] Color _connectedGrass, _connectedSleepers, _connectedRails;

    /// <summary>The sleepers of track that is joined only to the finish.</summary>
    [Wire] Color _finishSleepers = new(0.45f, 0.8f, 1);

    Action<RailBuilderTileView?> _onPointed = null!;
    Tween? _turning, _hopping, _lighting;
    Color _plainGrass, _plainSleepers, _plainRails, _litSleepers;
    float _shownAngle, _light;
    int _quarters;
    (bool ToStart, bool ToFinish) _connected;

    public RailBuilderTileParameters State { get; private set; }

    /// <param name="onPointed">Called with the piece when the pointer comes over it, and with null when the pointer leaves it.</param>
    public void Init(RailBuilderTileParameters parameters, Action<RailBuilderTileView?> onPointed, bool isOdd)
    {
        (State, _onPointed, _quarters) = (parameters, onPointed, parameters.Rotation);
        (_plainGrass, _connected) = (isOdd ? _otherGrass : _grass, default);
        foreach (var motion in (Tween?[])[_turning, _hopping, _lighting]) motion?.Kill();
        (Transform.LocalPosition, Transform.LocalRotation) = (parameters.Position, Quaternion.Identity);
        (_body.LocalPosition, _body.LocalScale) = (default, Vector3.One);
        ShowAngle(parameters.Rotation * 90);
        ShowLight(0);
    }

    public void SetConnected(bool toStart, bool toFinish)
    {
        if ((toStart, toFinish) == _connected) return;
        _connected = (toStart, toFinish);
        if (toStart || toFinish) _litSleepers = toStart ? _connectedSleepers : _finishSleepers;
        _lighting?.Kill();
        _lighting = Tween.Value(_light, toStart || toFinish ? 1 : 0, LightTime, ShowLight).On(this);
    }

    /// <param name="rotation">The new rotation. The piece turns to it clockwise.</param>
    /// <param name="place">The piece's place in a row of pieces that turn one after another.</param>
    public void TurnTo(int rotation, int place = 0)
    {
        int more = (rotation - _quarters % RailBuilderGrid.Rotations + RailBuilderGrid.Rotations) % RailBuilderGrid.Rotations;
        if (more == 0) return;
        _quarters += more;
        _turning?.Kill();
        _turning = Tween.Value(_shownAngle, _quarters * 90, TurnTime, ShowAngle).Ease(Ease.QuadOut).Delay(place * WaveStep).On(this);
        Hop(place);
    }

    public void Hop(int place)
    {
        _hopping?.Kill();
        _hopping =
            Tween.Value(0, MathF.PI, TurnTime, phase => _body.LocalPosition = Vector3.UnitY * MathF.Max(0, MathF.Sin(phase)) * HopHeight)
            .Delay(place * WaveStep).On(this);
    }

    public void Rise(int place)
    {
        _body.LocalScale = new(0.01f);
        Tween.Value(0.01f, 1, RiseTime, size => _body.LocalScale = new(size)).Ease(Ease.BackOut).Delay(place * WaveStep).On(this);
    }

    public void OnPointerClick(PointerEvent e)
    {
        if (Context.Input.IsWorldObjectSelectable(e)) State.OnClicked(this);
    }

    public void OnPointerEnter(PointerEvent e) => _onPointed(this);
    public void OnPointerExit(PointerEvent e) => _onPointed(null);

    protected override void WhenCreated()
    {
        if (_track != null) (_plainSleepers, _plainRails) = (_track.Paint1, _track.Paint2);
    }

    void ShowAngle(float degrees) => _body.LocalEuler = new(0, _shownAngle = degrees, 0);

    void ShowLight(float light)
    {
        _plate.Paint1 = Color.Lerp(_plainGrass, _connectedGrass, _light = light);
        if (_track == null) return;
        _track.Paint1 = Color.Lerp(_plainSleepers, _litSleepers, light);
        _track.Paint2 = Color.Lerp(_plainRails, _connectedRails, light);
    }
}
