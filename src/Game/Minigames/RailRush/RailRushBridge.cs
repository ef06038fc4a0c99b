namespace Hollowmere.Minigames;

/// <summary>
/// The deck of the turntable. For each train it gets rails that lead from its track to that of its station, and turns them
/// there before the train comes.
/// </summary>
public sealed class RailRushBridge : Behaviour
{
    /// <summary>In seconds; and in metres the height above the usual rails, and from one sleeper to the next.</summary>
    const float TurnTime = 0.4f, Lift = 0.32f, SleeperStep = 1.4f;

    readonly List<Model> _sleepers = [];
    Model? _rails;
    float _heading, _turn;

    /// <param name="way">On the rails, from one edge of the deck to the other.</param>
    public void LeadAlong(List<Vector3> way, float gauge)
    {
        Transform.LocalRotation = Quaternion.Identity;
        var line = way.ConvertAll(point => Transform.ToLocal(point) with { Y = Lift });
        var mesh = new MeshBuilder();
        TrackBuilder.Lay(mesh, Host.Current.Get<Meshes>().Files.Colors, line, gauge);
        _rails ??= new SceneObject("Rails", Transform).Add<Model>();
        _rails.Mesh = new Mesh("bridge-rails", mesh);
        LaySleepers(line, gauge);

        var across = line[^1] - line[0];
        float heading = MathF.Atan2(across.X, across.Z);
        (_turn, _heading) = (MathF.IEEERemainder(_heading - heading, MathF.PI), heading);   // either end may lead
        Turn();
    }

    protected override void EveryFrame()
    {
        if (_turn == 0) return;
        _turn = MathF.Abs(_turn) < 0.005f ? 0 : _turn * MathF.Exp(-5 / TurnTime * Clock.Delta);
        Turn();
    }

    void Turn() => Transform.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, _turn);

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
