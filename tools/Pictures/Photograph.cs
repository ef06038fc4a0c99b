/*
 * Draws pieces by sending a ray through each needed pixel and stepping along it by the distance to
 * the nearest surface. Take makes a first pass with one ray a pixel, then a second that smooths
 * the edges it finds between neighbours. Look follows a ray and Shade colours the point it hits,
 * with Open and Sunny for the shadows. Rays hit _seen, while shadows come from _pieces. Many
 * threads read the pieces at once, so these must be in place and stay unchanged while Take runs.
 */
namespace Pictures;

/// <summary>Draws solids as seen from the front, in the soft light of a shop window. Colours are summed as the game does.</summary>
/// <param name="isSeen">Which pieces are seen; null for all. The others only cast their shadows.</param>
sealed class Photograph(IEnumerable<Piece> pieces, float middle, float width, Func<Piece, bool>? isSeen = null)
{
    /// <summary>
    /// Look searches from 3 before to 3 behind this distance along the ray, so what is to be seen
    /// must be within about 3 of the plane z = 0.
    /// </summary>
    const float CameraDistance = 12;
    static readonly Vector3 Sun = Vector3.Normalize(new(-0.50f, 0.66f, 1.05f)), BackLight = Vector3.Normalize(new(0.9f, 0.5f, -0.5f));
    static readonly Vector3 Sunlight = new(1.01f, 0.94f, 0.83f), Sky = new(0.50f, 0.56f, 0.66f), Ground = new(0.50f, 0.40f, 0.34f);

    readonly Piece[] _pieces = [.. pieces], _seen = [.. pieces.Where(isSeen ?? (static _ => true))];
    readonly Vector3 _eye = Eye(middle);

    static Vector3 Eye(float middle) => new(0, middle + 0.73f, CameraDistance);

    /// <summary>Returns where a point is seen in a picture around the origin.</summary>
    public static Vector2 Seen(Vector3 point)
    {
        // Extends the line from the eye through the point to the plane z = 0. A point on that
        // plane stays where it is; (1, 0.73, 6), halfway to the eye, is seen at (2, 0.73).
        var (eye, way) = (Eye(0), point - Eye(0));
        var seen = eye - way * (eye.Z / way.Z);
        return new(seen.X, seen.Y);
    }

    /// <param name="side">In pixels.</param>
    /// <param name="onDisc">Cuts the shoulders round, so that they sit on a disc. Others end a little above the lower edge.</param>
    /// <param name="isNeeded">Which pixels are needed; null for all.</param>
    /// <returns>4 bytes a pixel, colours multiplied by their alpha.</returns>
    public byte[] Take(int side, bool onDisc = false, bool isBust = true, Func<int, int, bool>? isNeeded = null)
    {
        const int fine = 4;
        // Each thread writes its own element, so no lock is needed. A pixel that is not needed
        // stays transparent and without a piece.
        var seen = new (Vector4 Color, Piece? Piece)[side * side];
        Parallel.For(0, side * side, i =>
        {
            if (isNeeded?.Invoke(i % side, i / side) != false) seen[i] = Look(i % side + 0.5f, i / side + 0.5f, side);
        });
        var pixels = new byte[side * side * 4];
        // A loop of its own, because IsEdge reads the neighbours and the first pass must be
        // complete by then.
        Parallel.For(0, side * side, i =>
        {
            int x = i % side, y = i / side;
            if (isBust && !onDisc && y >= side * 15 / 16) return;
            var color = seen[i].Color;
            if (IsEdge(x, y))
            {
                // An edge is drawn anew as the mean of 16 rays. Rays that miss add zero to alpha
                // as well, which is why the colours come out multiplied by it.
                color = default;
                for (int part = 0; part < fine * fine; part++)
                    color += Look(x + (part % fine + 0.5f) / fine, y + (part / fine + 0.5f) / fine, side).Color / (fine * fine);
            }
            // Both coordinates are doubled to stay whole, so the term is the distance in pixels to
            // the rim, and the rim fades over one pixel. The upper half is not cut, so hair may
            // stand out over the disc.
            if (onDisc && y > side / 2) color *= Math.Clamp((side - new Vector2(2 * x + 1 - side, 2 * y + 1 - side).Length()) / 2, 0, 1);
            for (int channel = 0; channel < 4; channel++) pixels[i * 4 + channel] = (byte)(Math.Clamp(color[channel], 0, 1) * 255 + 0.5f);
        });
        return pixels;

        bool IsEdge(int x, int y)
        {
            var (color, piece) = seen[y * side + x];
            for (int near = 0; near < 9; near++)
            {
                var other = seen[Math.Clamp(y + near / 3 - 1, 0, side - 1) * side + Math.Clamp(x + near % 3 - 1, 0, side - 1)];
                if (other.Piece != piece || (other.Color - color).LengthSquared() > 0.003f) return true;
            }
            return false;
        }
    }

    (Vector4 Color, Piece? Piece) Look(float x, float y, int side)
    {
        var ray = Vector3.Normalize(new Vector3((x / side - 0.5f) * width, middle + (0.5f - y / side) * width, 0) - _eye);
        // Steps are 0.9 of the distance, since joined and stretched solids give it only roughly.
        // The least step keeps a ray that grazes a surface from standing still.
        for (float way = CameraDistance - 3; way < CameraDistance + 3;)
        {
            var point = _eye + ray * way;
            float near = Distance(_seen, point, roughly: true, out var piece);
            if (near < 0.0012f && piece != null) return (new(Shade(point, ray, piece), 1), piece);
            way += Math.Max(near, 0.0012f) * 0.9f;
        }
        return default;
    }

    /// <param name="roughly">Whether the distance to the ball around a piece is enough if the piece is far away.</param>
    static float Distance(Piece[] pieces, Vector3 point, bool roughly, out Piece? nearest)
    {
        // Also the answer when nothing is nearer. A step of 0.9 * 9 is longer than the stretch of
        // 6 that Look searches, so such a ray ends at once.
        float distance = 9;
        nearest = null;
        foreach (var piece in pieces)
        {
            // The ball encloses the piece, so a piece whose ball is further than the best so far
            // cannot win and is skipped.
            float around = (point - piece.Middle).Length() - piece.Reach;
            if (around >= distance) continue;
            // The rough distance is used above 0.2 only, so it can never be taken for a hit.
            float own = roughly && around > 0.2f ? around : piece.Distance(point);
            if (own < distance) (distance, nearest) = (own, piece);
        }
        return distance;
    }

    float Distance(Vector3 point) => Distance(_pieces, point, roughly: false, out _);

    Vector3 Shade(Vector3 point, Vector3 ray, Piece piece)
    {
        var normal = Solids.Slope(at => Distance(_seen, at, roughly: false, out _), point, 0.0025f);
        if (piece.Bend != null) normal = piece.Bend(point, normal);
        float open = Open(point, normal), facing = Vector3.Dot(normal, Sun), rim = Pow(1 - Math.Max(0, -Vector3.Dot(normal, ray)), 4);
        // Skin is lit a little past the point where it turns from the sun, down to facing = -0.25.
        // The shadow ray starts 0.012 above the surface, or it would find the surface itself.
        float lit = Math.Max(0, piece.IsSkin ? (facing + 0.25f) / 1.25f : facing), sunny = lit > 0 ? Sunny(point + normal * 0.012f) : 0;
        var light = Sunlight * lit * sunny + Vector3.Lerp(Ground, Sky, 0.5f + 0.5f * normal.Y) * open;
        // The product is greatest in half shadow and zero in full sun and full shade. It takes
        // away green and blue, so the edge of a shadow on skin turns red.
        if (piece.IsSkin) light -= Sunlight * lit * sunny * (1 - sunny) * new Vector3(0, 0.20f, 0.28f);      // some light goes through skin
        light += new Vector3(0.30f, 0.34f, 0.42f) * Pow(Math.Max(0, Vector3.Dot(normal, BackLight)), 2) * open;
        var color = piece.ColorAt(point) * light + new Vector3(0.10f, 0.12f, 0.15f) * rim * open;
        float glint = Pow(Math.Max(0, Vector3.Dot(normal, Vector3.Normalize(Sun - ray))), 60) * sunny * 1.2f + rim * 0.3f;
        color += new Vector3(piece.Gloss * glint);
        // Presses down what is brighter than 0.75 instead of cutting it off: 1.2 becomes 1.2 /
        // 1.2025, just under 1.
        color /= Vector3.One + Vector3.Max(color - new Vector3(0.75f), default) * 0.45f;
        // Undoes the squaring of the colours in Bust.Light and Shape.Pieces.
        color = Vector3.SquareRoot(color);
        // A share of 1.1 goes past the colour, away from its grey, which makes it a tenth
        // stronger. That can leave the range, hence the clamp.
        return Vector3.Clamp(Vector3.Lerp(new(Vector3.Dot(color, new(0.3f, 0.55f, 0.15f))), color, 1.1f), default, Vector3.One);
    }

    /// <summary>Returns how much of the sky lights a point.</summary>
    float Open(Vector3 point, Vector3 normal)
    {
        // Looks at five heights above the surface, from 0.033 to 0.825. On open ground the
        // distance equals the height; whatever it falls short by means something is near and takes
        // light away, less so the higher it is.
        float open = 1, weight = 1.5f;
        for (int i = 1; i <= 5; i++, weight *= 0.62f)
        {
            float height = 0.033f * i * i;
            open -= Math.Max(0, height - Distance(point + normal * height)) * weight;
        }
        return Math.Clamp(open, 0.12f, 1);
    }

    float Sunny(Vector3 point)
    {
        float sunny = 1;
        for (float way = 0.02f; way < 3 && sunny > 0.01f;)
        {
            float near = Distance(_pieces, point + Sun * way, roughly: true, out _);
            // Compares the gap beside the ray with a width that grows along the way, so shadows
            // are softer further from what casts them. A ray that just touches a surface gives
            // 0.5, and one well inside gives zero or less.
            sunny = Math.Min(sunny, 0.5f + 0.5f * near / (0.11f * way + 0.004f));
            way += Math.Clamp(near, 0.025f, 0.3f);
        }
        // Needed before the curve below, which rises again for negative numbers: -0.5 would give
        // 1, full sun.
        sunny = Math.Max(sunny, 0);
        return sunny * sunny * (3 - 2 * sunny);
    }
}
