namespace Engine;

/// <summary>One of many particles, on its way; its age runs from 0 to 1.</summary>
readonly record struct Particle(Vector3 Position, Vector3 Speed, float Age, float Life, float Size, float Angle, float Spin, Color Color)
{
    public static Particle Start(Particles from)
    {
        var area = from.Area * new Vector3(Between(-0.5f, 0.5f), Between(-0.5f, 0.5f), Between(-0.5f, 0.5f));
        float aside = Between(0, from.Spread) * MathF.PI / 180, around = Between(0, MathF.Tau);
        bool flat = from.Object.Rect != null;
        var way = flat ? new Vector3(MathF.Sin(aside) * (around < MathF.PI ? 1 : -1), MathF.Cos(aside), 0)
            : new(MathF.Sin(aside) * MathF.Cos(around), MathF.Cos(aside), MathF.Sin(aside) * MathF.Sin(around));
        var place = flat ? Matrix4x4.Identity : from.Transform.World;
        return new(Vector3.Transform(area, place), Vector3.TransformNormal(way, place) * Between(from.Speed), 0,
            MathF.Max(Between(from.Life), 0.01f), Between(from.Size) * (flat ? 1 : from.Transform.WorldScale.Y), around,
            Between(from.Spin) * MathF.PI / 180, from.StartColor);
    }

    public Particle After(float passed, float gravity) => this with
    {
        Position = Position + Speed * passed,
        Speed = Speed with { Y = Speed.Y - gravity * passed },
        Age = Age + passed / Life,
        Angle = Angle + Spin * passed,
    };

    static float Between(Vector2 range) => Between(range.X, range.Y);
    static float Between(float from, float to) => Rng.Range(from, to);
}
