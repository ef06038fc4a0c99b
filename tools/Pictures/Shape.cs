/*
 * Turns the triangles of a mesh into pieces that Photograph can draw. Pieces moves them into the
 * picture, smooths the normals of round parts and makes one Shape for each gloss. A Shape is a
 * node of a tree: it halves its triangles until four or fewer are left, and Nearest searches it
 * for the triangle closest to a point. That one answer serves the distance, the colour and,
 * through Bend, the normal. A Haze in front of the distance spares most searches far from the
 * surface.
 */
namespace Pictures;

/// <summary>The triangles of a model as a solid with soft edges. The nearest one is found by a tree of bounding boxes.</summary>
sealed class Shape
{
    /// <summary>
    /// Taken off the distance, so the surface lies this far outside the triangles. That rounds the
    /// edges and gives a flat sheet some thickness; Reach has to include it.
    /// </summary>
    public const float Soft = 0.018f;

    readonly record struct Corner(Vector3 Position, Vector3 Normal);

    sealed record Triangle(Corner A, Corner B, Corner C, Vector3 Flat, Vector3 Color)
    {
        /// <summary>
        /// Three times the middle, which sorts just as well.
        /// </summary>
        public float Middle(int axis) => A.Position[axis] + B.Position[axis] + C.Position[axis];

        /// <summary>The corners at which the triangle is part of something round.</summary>
        public IEnumerable<Corner> Round => new[] { A, B, C }.Where(IsRound);

        /// <summary>
        /// A corner counts as round if its normal is more than about 0.8 degrees off that of the
        /// flat triangle.
        /// </summary>
        bool IsRound(Corner corner) => Vector3.Dot(corner.Normal, Flat) < 0.9999f;

        /// <summary>Returns the triangle with smooth normals, so that the parts of a round thing meet without an edge.</summary>
        public Triangle Join(ILookup<Vector3, Vector3> round)
        {
            return this with { A = At(A), B = At(B), C = At(C) };
            // Adds up the normals at the same place that are within about 37 degrees of this one,
            // so a sharper edge stays sharp. The corner's own normal is in the lookup, so there is
            // at least one to add.
            Corner At(Corner corner) => !IsRound(corner) ? corner : corner with
            {
                Normal = Vector3.Normalize(
                    round[Place(corner)].Where(other => Vector3.Dot(other, corner.Normal) > 0.8f).Aggregate(Vector3.Add)),
            };
        }

        /// <summary>
        /// Rounded to thousandths, so corners that differ by a tiny error in their numbers share a
        /// key.
        /// </summary>
        public static Vector3 Place(Corner corner) => Vector3.Round(corner.Position * 1000);
    }

    readonly record struct Found(Triangle Triangle, Vector3 Share, float Square);

    readonly Triangle[] _triangles;
    readonly Vector3 _low = new(float.MaxValue), _high = new(float.MinValue);
    readonly Shape? _one, _other;

    /// <summary>
    /// Sorts along the longest side of the box and splits in the middle, so the tree stays even
    /// whatever the shape: 9 triangles become 4 and 5, and the 5 become 2 and 3.
    /// </summary>
    Shape(Triangle[] triangles)
    {
        _triangles = triangles;
        foreach (var corner in triangles.SelectMany(each => new[] { each.A, each.B, each.C }))
            (_low, _high) = (Vector3.Min(_low, corner.Position), Vector3.Max(_high, corner.Position));
        if (triangles.Length <= 4) return;
        var size = _high - _low;
        int axis = size.X > size.Y && size.X > size.Z ? 0 : size.Y > size.Z ? 1 : 2;
        Triangle[] sorted = [.. triangles.OrderBy(each => each.Middle(axis))];
        (_one, _other) = (new(sorted[..(sorted.Length / 2)]), new(sorted[(sorted.Length / 2)..]));
    }

    /// <summary>Returns a model as pieces, one for each gloss.</summary>
    /// <param name="frame">Moves the model into the picture.</param>
    public static IEnumerable<Piece> Pieces(MeshBuilder mesh, Matrix4x4 frame, Color paint1, Color paint2)
    {
        Matrix4x4.Invert(frame, out var back);
        // Normals need the transposed inverse, or an uneven scale would tilt them off their
        // surface.
        var normals = Matrix4x4.Transpose(back);
        (byte Gloss, Triangle Triangle)[] all = [.. mesh.Indices.ToArray().Select(index => mesh.Vertices[index]).Chunk(3).Select(corners =>
            (corners[0].Surface.R, Seen(corners[0].Color, Move(corners[0]), Move(corners[1]), Move(corners[2]))))];
        // Collected over all glosses before the grouping, so a round surface stays smooth where
        // one gloss meets another.
        var round = all.SelectMany(each => each.Triangle.Round).ToLookup(Triangle.Place, corner => corner.Normal);
        foreach (var same in all.GroupBy(each => each.Gloss, each => each.Triangle.Join(round)))
        {
            Shape shape = new([.. same]);
            Haze haze = new(shape._low, shape._high, point => Sqrt(shape.Nearest(point).Square) - Soft);
            // The triangles are already in the picture, so the piece needs no Place; Middle and
            // Reach are set here instead. The default colour is not seen, because the dye gives
            // that of the nearest triangle.
            yield return new(haze.Distance, default, same.Key / 255f, (point, _) => shape.Nearest(point).Triangle.Color, Bend: shape.Bend)
            {
                Middle = (shape._low + shape._high) / 2,
                Reach = (shape._high - shape._low).Length() / 2 + Soft,
            };
        }

        Corner Move(MeshVertex vertex) =>
            new(Vector3.Transform(vertex.Position, frame), Vector3.Normalize(Vector3.TransformNormal(vertex.Normal, normals)));

        Triangle Seen(Color32 ink, Corner a, Corner b, Corner c)
        {
            // Alpha chooses the paint that tints the ink: 0 leaves it as it is, 1 to 199 takes
            // paint1, and 200 up takes paint2.
            var paint = ink.A switch { 0 => Color.White, < 200 => paint1, _ => paint2 };
            var color = new Vector3(ink.R, ink.G, ink.B) / 255 * new Vector3(paint.R, paint.G, paint.B);
            var flat = Vector3.Normalize(Vector3.Cross(b.Position - a.Position, c.Position - a.Position));
            // The flat normal is turned to the side of the corner normals, so the order of the
            // corners does not matter. The colour is squared as in Bust.Light.
            return new(a, b, c, Vector3.Dot(flat, a.Normal + b.Normal + c.Normal) < 0 ? -flat : flat, color * color);
        }
    }

    /// <summary>Returns the smooth normal of something round for the normal of its flat triangle.</summary>
    Vector3 Bend(Vector3 point, Vector3 normal)
    {
        var (triangle, share, _) = Nearest(point);
        // How far the smooth normal is from the flat one, zero on a flat triangle. Bend adds this
        // to the measured normal instead of replacing it, so soft edges remain; on the back of a
        // sheet it is subtracted.
        var bend = Vector3.Normalize(triangle.A.Normal * share.X + triangle.B.Normal * share.Y + triangle.C.Normal * share.Z)
            - triangle.Flat;
        return Vector3.Normalize(Vector3.Dot(normal, triangle.Flat) < 0 ? normal - bend : normal + bend);
    }

    Found Nearest(Vector3 point)
    {
        Found found = new(_triangles[0], default, float.MaxValue);
        Search(point, ref found);
        return found;
    }

    void Search(Vector3 point, ref Found found)
    {
        if (_one != null && _other != null)
        {
            float one = _one.Away(point), other = _other.Away(point);
            var (first, second) = one < other ? (_one, _other) : (_other, _one);
            // The nearer box goes first, as it is likely to shrink found.Square, and then the
            // second box can often be skipped. The boxes give squared distances, like found.
            if (Math.Min(one, other) < found.Square) first.Search(point, ref found);
            if (Math.Max(one, other) < found.Square) second.Search(point, ref found);
            return;
        }
        foreach (var triangle in _triangles)
        {
            var share = Share(triangle.A.Position, triangle.B.Position, triangle.C.Position, point);
            float square =
                (triangle.A.Position * share.X + triangle.B.Position * share.Y + triangle.C.Position * share.Z - point).LengthSquared();
            if (square < found.Square) found = new(triangle, share, square);
        }
    }

    /// <summary>Returns the squared distance to the bounding box; zero within it.</summary>
    float Away(Vector3 point) => (Vector3.Clamp(point, _low, _high) - point).LengthSquared();

    /// <summary>Returns the nearest point of a triangle, as the share of each corner (barycentric coordinates).</summary>
    static Vector3 Share(Vector3 a, Vector3 b, Vector3 c, Vector3 point)
    {
        Vector3 ab = b - a, ac = c - a;
        float abA = Vector3.Dot(ab, point - a), acA = Vector3.Dot(ac, point - a),
            abB = Vector3.Dot(ab, point - b), acB = Vector3.Dot(ac, point - b);
        float abC = Vector3.Dot(ab, point - c), acC = Vector3.Dot(ac, point - c);
        // First the three corners, then the three edges, then the inside; the shares add up to 1.
        // For a = (0, 0, 0), b = (1, 0, 0), c = (0, 1, 0) and the point (0.5, -1, 0), no corner
        // fits, ofC is -1, and the edge from a to b gives (0.5, 0.5, 0).
        if (abA <= 0 && acA <= 0) return new(1, 0, 0);
        if (abB >= 0 && acB <= abB) return new(0, 1, 0);
        if (acC >= 0 && abC <= acC) return new(0, 0, 1);
        float ofA = abB * acC - abC * acB, ofB = abC * acA - abA * acC, ofC = abA * acB - abB * acA;
        if (ofC <= 0 && abA >= 0 && abB <= 0) return new Vector3(-abB, abA, 0) / (abA - abB);
        if (ofB <= 0 && acA >= 0 && acC <= 0) return new Vector3(-acC, 0, acA) / (acA - acC);
        float toC = acB - abB, toB = abC - acC;
        if (ofA <= 0 && toC >= 0 && toB >= 0) return new Vector3(0, toB, toC) / (toB + toC);
        // The point lies over the inside, and each share is the part of the area opposite its
        // corner.
        return new Vector3(ofA, ofB, ofC) / (ofA + ofB + ofC);
    }
}
