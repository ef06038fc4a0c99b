namespace Hollowmere.Minigames;

/// <summary>
/// The deck of the turntable. For each train, the deck gets rails that connect the train's track with the track of its station, and turns
/// them into place before the train arrives.
/// </summary>
public sealed class RailRushBridge : Behaviour
{
    /// <summary>
    /// The duration of a turn in seconds; the height above the usual rails and the distance between two sleepers in metres.
    /// </summary>
    const float TurnTime = 0.4f, Lift = 0.32f, SleeperStep = 1.4f;

    readonly List<Model> _sleepers = [];
    Mesh? _rails;

    /// <summary>The rails on the deck: when it began to turn, now, and at the end of the turn.</summary>
    List<Vector3> _before = [], _line = [], _goal = [];

    /// <summary>The angle of the whole turn, and the share of it that is left.</summary>
    float _turn, _left;
    float _gauge;
    Tween? _turning;

    /// <param name="way">The points of the rails, from one edge of the deck to the other.</param>
    public void LeadAlong(List<Vector3> way, float gauge)
    {
        float turned = _turn * _left;
        (Transform.LocalRotation, _gauge) = (Quaternion.Identity, gauge);
        _goal = way.ConvertAll(point => Transform.ToLocal(point) with { Y = Lift });
        if (_line.Count == 0) _line = _goal;
        _turn = MathF.IEEERemainder(HeadingOf(_line) + turned - HeadingOf(_goal), MathF.PI);
        var back = Turned(turned - _turn);
        _before = _line.ConvertAll(point => Vector3.Transform(point, back));
        if (Vector3.Dot(Across(_before), Across(_goal)) < 0) _before.Reverse();   // rails have no front: either end may come first
        Show(1);
        _turning?.Kill();
        _turning = Tween.Value(1, 0, TurnTime, Show).Ease(Ease.SineInOut).On(this);
    }

    static Vector3 Across(List<Vector3> line) => line[^1] - line[0];
    static float HeadingOf(List<Vector3> line) => MathF.Atan2(Across(line).X, Across(line).Z);
    static Quaternion Turned(float angle) => Quaternion.CreateFromAxisAngle(Vector3.UnitY, angle);

    /// <summary>Shows the deck at a moment of its turn. Meanwhile, the rails bend from their old shape to the new one.</summary>
    void Show(float left)
    {
        _left = left;
        Transform.LocalRotation = Turned(_turn * left);
        _line = [.. _goal.Zip(_before, (goal, before) => Vector3.Lerp(goal, before, left))];
        var mesh = new MeshBuilder();
        TrackBuilder.Lay(mesh, Host.Current.Get<Meshes>().Files.Colors, _line, _gauge);
        if (_rails != null) _rails.Fill(mesh);
        else new SceneObject("Rails", Transform).Add<Model>().Mesh = _rails = new("bridge-rails", mesh);
        LaySleepers(_line, _gauge);
    }

    void LaySleepers(List<Vector3> line, float gauge)
    {
        int laid = 0;
        float next = SleeperStep / 2, passed = 0;
        for (int i = 1; i < line.Count; i++)
        {
            var piece = line[i] - line[i - 1];
            for (float length = piece.Length(); next < passed + length; next += SleeperStep)
                Lay(laid++, line[i - 1] + piece * ((next - passed) / length), piece, gauge);
            passed += piece.Length();
        }
        for (int i = 0; i < _sleepers.Count; i++) _sleepers[i].Object.Active = i < laid;
    }

    void Lay(int index, Vector3 at, Vector3 along, float gauge)
    {
        if (index == _sleepers.Count)
        {
            _sleepers.Add(new SceneObject("Sleeper", Transform).Add<Model>());
            _sleepers[index].Mesh = Mesh.Find("sleeper");
        }
        var place = _sleepers[index].Transform;
        (place.LocalPosition, place.LocalScale) = (at with { Y = Lift + 0.34f * gauge }, new(gauge));
        place.LocalRotation = Angles.Look(along, Vector3.UnitY);
    }
}
