namespace Engine;

/// <summary>Makes the water's surface. Its gloss carries the distance from the bank, from which the shader makes depth and foam.</summary>
static class WaterBuilder
{
    const float Fine = 4, Coarse = 40, Depth = 16;

    public static MeshBuilder Build(TerrainCache land)
    {
        var mesh = new MeshBuilder();
        Fill(land, mesh, land.Left, land.Near, land.Width, Coarse);
        return mesh;
    }

    /// <summary>Large squares on the open sea, small ones near a bank.</summary>
    static void Fill(TerrainCache land, MeshBuilder mesh, float left, float near, float width, float cell)
    {
        for (float x = left; x < left + width - 0.01f; x += cell)
        {
            for (float z = near; z < near + width - 0.01f; z += cell)
            {
                float shore = land.Shore(x + cell / 2, z + cell / 2);
                if (shore > cell) continue;
                if (cell == Coarse && shore > -cell - Depth) Fill(land, mesh, x, z, cell, Fine);
                else Add(land, mesh, x, z, cell);
            }
        }
    }

    static void Add(TerrainCache land, MeshBuilder mesh, float x, float z, float cell)
    {
        int first = mesh.Count;
        foreach (var at in stackalloc Vector2[] { new(x, z), new(x + cell, z), new(x + cell, z + cell), new(x, z + cell) })
        {
            float offshore = Math.Clamp(-land.Shore(at.X, at.Y) / Depth, 0, 1);
            mesh.Add(new(at.X, Land.WaterLevel, at.Y), Vector3.UnitY, new Ink(0xFFFFFF, Gloss: offshore));
        }
        mesh.Triangle(first, first + 1, first + 2);
        mesh.Triangle(first, first + 2, first + 3);
    }
}
