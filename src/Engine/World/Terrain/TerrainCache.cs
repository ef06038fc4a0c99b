namespace Engine;

/// <summary>
/// The heights and the distances from the shore in one square of land, metre by metre. Several triangles need
/// each point, so it is calculated once.
/// </summary>
sealed class TerrainCache(Land land, float left, float near, int width)
{
    readonly float[] _shores = Unknown(width), _heights = Unknown(width);

    public float Left => left;
    public float Near => near;
    public int Width => width;

    public float Shore(float x, float z) => Once(_shores, x, z, static (land, x, z) => land.Shore(x, z));
    public float Height(float x, float z) => Once(_heights, x, z, static (land, x, z) => land.Height(x, z));

    float Once(float[] known, float x, float z, Func<Land, float, float, float> measure)
    {
        ref float at = ref known[(int)(x - left + 0.5f) * (width + 1) + (int)(z - near + 0.5f)];
        return float.IsNaN(at) ? at = measure(land, x, z) : at;
    }

    static float[] Unknown(int width)
    {
        float[] values = new float[(width + 1) * (width + 1)];
        Array.Fill(values, float.NaN);
        return values;
    }
}
