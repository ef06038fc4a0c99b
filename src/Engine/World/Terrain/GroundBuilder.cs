namespace Engine;

/// <summary>
/// Builds the ground from large triangles, and small ones where land and water meet. On mountains, neighbouring triangles have similar
/// colours: many of them look thin from afar, and would flicker as the camera moves.
/// </summary>
sealed class GroundBuilder(TerrainCache land, MapColors colors, string meadow, string grass)
{
    const float Coarse = 10, Fine = 2, Steep = 0.84f, Meadows = 10, SnowLine = 34;

    readonly int _meadow = colors[meadow].Rgb, _grass = colors[grass].Rgb, _sand = colors["sand"].Rgb;
    readonly int _rock = colors["rock"].Rgb, _cliff = colors["cliff"].Rgb, _snow = colors["snow"].Rgb;

    public MeshBuilder Build()
    {
        var mesh = new MeshBuilder();
        Fill(mesh, land.Left, land.Near, land.Width, Coarse);
        return mesh;
    }

    void Fill(MeshBuilder mesh, float left, float near, float width, float cell)
    {
        for (float x = left; x < left + width - 0.01f; x += cell)
        {
            for (float z = near; z < near + width - 0.01f; z += cell)
            {
                if (cell == Coarse && land.Shore(x + cell / 2, z + cell / 2) is > -11 and < 13) Fill(mesh, x, z, cell, Fine);
                else Add(mesh, Point(x, z), Point(x + cell, z), Point(x + cell, z + cell), Point(x, z + cell));
            }
        }
    }

    Vector3 Point(float x, float z) => new(x, land.Height(x, z), z);

    void Add(MeshBuilder mesh, Vector3 a, Vector3 b, Vector3 c, Vector3 d)
    {
        if (MathF.Max(MathF.Max(a.Y, b.Y), MathF.Max(c.Y, d.Y)) < Land.WaterLevel - 1.5f) return;      // under deep water nobody sees it
        float level = MathF.Abs(Vector3.Normalize(Vector3.Cross(c - a, d - b)).Y);
        float rock = Math.Clamp((Steep - level) / 0.12f, 0, 1) * Math.Clamp(((a.Y + c.Y) / 2 - Meadows) / 8, 0, 1);
        // A slope that is divided along its more level diagonal has no thin triangles.
        bool falls = MathF.Abs(a.Y - c.Y) > MathF.Abs(b.Y - d.Y);
        Triangle(mesh, rock, a, b, falls ? d : c);
        Triangle(mesh, rock, falls ? b : a, c, d);
    }

    void Triangle(MeshBuilder mesh, float rock, Vector3 a, Vector3 b, Vector3 c)
    {
        var normal = Vector3.Normalize(Vector3.Cross(b - a, c - a));
        if (normal.Y < 0) normal = -normal;
        int bare = Bare((a + b + c) / 3, rock), first = mesh.Count;
        foreach (var corner in stackalloc[] { a, b, c })
        {
            float inland = Math.Clamp((land.Shore(corner.X, corner.Z) - 2.6f) / 1.8f, 0, 1);
            float snow = Math.Clamp((corner.Y - SnowLine - 4 * MathF.Sin(corner.Z * 0.09f + corner.X * 0.05f)) / 8, 0, 1);
            mesh.Add(corner, normal, Ink.Blend(_sand, Ink.Blend(bare, _snow, snow), inland));
        }
        mesh.Triangle(first, first + 1, first + 2);
    }

    /// <summary>Returns the colour of the ground without snow and sand.</summary>
    int Bare(Vector3 middle, float rock)
    {
        float patch = 0.5f + 0.5f * MathF.Sin(middle.Z * 0.045f + 2 * MathF.Sin(middle.X * 0.03f));
        float speckle = MathF.Abs(MathF.Sin(middle.Z * 12.9898f + middle.X * 78.233f) * 43758.5453f) % 1;
        return Ink.Blend(Ink.Blend(_meadow, _grass, patch * 0.75f + speckle * 0.25f), Ink.Blend(_rock, _cliff, speckle / 2), rock);
    }
}
