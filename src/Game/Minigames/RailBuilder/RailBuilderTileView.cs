namespace Hollowmere.Minigames;

/// <summary>One plate of the board. Track on it lights up while it is joined to the start or the finish.</summary>
public sealed class RailBuilderTileView : OrvelKestraBehavior<PresentationContext>, IPointerClick, IPointerEnter, IPointerExit
{
    const float TurnTime = 0.25f, HopHeight = 2.2f, WaveStep = 0.06f, RiseTime = 0.35f;

    [Wire] Transform _body = null!;
    [Wire] Model _plate = null!;
    [Wire] Model? _track;
    [Wire] SceneObject? _connectionIndicator;

    /// <summary>Like a chessboard.</summary>
    [Wire] Color _grass, _otherGrass, _connectedGrass;

    RailBuilderGridView _board = null!;
    Tween? _turning, _hopping;
    Color _plainGrass;
    float _shownAngle;
    int _quarters;

    public int Index { get; private set; }

    public void Init(RailBuilderGridView board, int index, int rotation, bool isOdd)
    {
        (_board, Index, _quarters, _plainGrass) = (board, index, rotation, isOdd ? _otherGrass : _grass);
        ShowAngle(rotation * 90);
    }

    public void SetConnected(bool connected)
    {
        _plate.Paint1 = connected ? _connectedGrass : _plainGrass;
        _connectionIndicator?.Active = connected;
        _track?.Object.Active = !connected;
    }

    /// <param name="rotation">It gets there clockwise.</param>
    /// <param name="place">In a row of pieces that turn one after another.</param>
    public void TurnTo(int rotation, int place = 0)
    {
        int more = (rotation - _quarters % Solver.Rotations + Solver.Rotations) % Solver.Rotations;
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
        if (Context.Input.IsWorldObjectSelectable(e)) _board.OnTileClicked(this);
    }

    public void OnPointerEnter(PointerEvent e) => _board.Point(this);
    public void OnPointerExit(PointerEvent e) => _board.Point(null);

    void ShowAngle(float degrees) => _body.LocalEuler = new(0, _shownAngle = degrees, 0);
}
