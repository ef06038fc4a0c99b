namespace Hollowmere.World;

/// <summary>
/// Moves things along a line, and back on its other side: cars in a street, people on a platform, boats. On a closed line, all of them go
/// round in its direction.
/// </summary>
public sealed class Traffic : Behaviour
{
    /// <summary>Things that are more than Margin metres outside the picture are only moved in one of so many frames.</summary>
    const int Margin = 4, Frames = 16;

    [Wire] MapLine _line = null!;
    [Wire] List<Mesh> _things = [];
    [Wire] List<Paint> _paints = [];
    [Wire] int _count = 8;

    /// <summary>The speed in metres per second, how far things keep to the right of the line, and how high they hop as they walk.</summary>
    [Wire] float _speed = 8, _lane = 1.4f, _hop;

    /// <summary>The height of the things above the ground, in metres.</summary>
    [Wire] float _height;

    [Wire] float _size = 1;

    readonly List<Transform> _all = [];
    bool[] _seen = [];

    /// <summary>The length of the turn around an end of the line, in metres; 0 if things move on the line itself.</summary>
    float Turn => MathF.PI * _lane;

    protected override void WhenCreated()
    {
        _seen = new bool[_count];
        for (int i = 0; i < _count; i++)
        {
            var one = new SceneObject(_things[i % _things.Count].Name);
            one.Transform.SetParent(Transform, keepWorld: false);
            one.Transform.LocalScale = new(_size);
            var model = one.Add<Model>();
            if (_paints.Count > 0) model.Paint1 = _paints[i % _paints.Count].Color;
            model.Mesh = _things[i % _things.Count];
            _all.Add(one.Transform);
        }
    }

    /// <summary>Places all things at once, so that they are already under way when the player arrives.</summary>
    protected override void WhenEnabled()
    {
        Array.Fill(_seen, true);
        EveryFrame();
    }

    protected override void EveryFrame()
    {
        float round = _line.IsClosed ? _line.Length : 2 * (_line.Length + Turn), gone = (float)(Clock.Now * _speed % round);
        int turn = Clock.Frame % Frames;
        for (int i = 0; i < _all.Count; i++)
        {
            bool looks = i % Frames == turn;
            if (looks || _seen[i]) Place(_all[i], gone + Start(i) * round, round);
            if (looks) _seen[i] = Camera.Main?.Sees(new Bounds(_all[i].Position, new(Reach(i)))) ?? false;
        }
    }

    /// <summary>
    /// Returns half the size of the box around a thing that is tested against the camera's view. The box includes the distance that the
    /// thing moves before the next test.
    /// </summary>
    float Reach(int i) => (_things[i % _things.Count].Bounds.Extent.Length() + Margin) * _size + _speed * Frames * Clock.Delta;

    /// <summary>Returns where a thing starts, as a share of the whole way. The distances between them vary.</summary>
    float Start(int i) => (i + i * 7 % 5 * 0.15f) / _count;

    void Place(Transform one, float way, float round)
    {
        if (way >= round) way -= round;
        bool back = !_line.IsClosed && way >= round / 2;
        float there = back ? way - round / 2 : way;
        var (middle, degrees) = _line.At(back ? _line.Length - there : there);
        float heading = degrees * MathF.PI / 180 + (back ? MathF.PI : 0) - (there > _line.Length ? (there - _line.Length) / _lane : 0);
        var rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, heading);
        var side = Vector3.Transform(new(_lane, 0, 0), rotation);
        float hop = _hop == 0 ? 0 : MathF.Abs(MathF.Sin(way * 3)) * _hop;
        one.LocalPosition = middle + side + new Vector3(0, _height + hop, 0);
        one.LocalRotation = rotation;
    }
}
